import { withoutTags } from '@/data/without-tags';
import { escapeHtml } from '../html/escape';
import { htmlToMarkdown } from '../html/html-to-markdown';
import { containsMarkdown } from '../html/markdown';
import { markdownToNoteHtml } from '../html/note-html';
import { decodeEntities, IMAGE } from '../html/parse';
import { plainLines } from '../html/plain-lines';
import { haveSameWords } from '../html/same-words';

/** A photo at the end of a note, with its width if somebody has resized it. */
export type NoteImage = { src: string; width?: string };

/** A note as it can be written in a plain field: its text, and the photos below. */
export type ParsedNote = {
  text: string;
  images: readonly NoteImage[];
  /** Whether the note is formatted. If it is `editable` too, `text` is markdown, otherwise plain lines. */
  isFormatted: boolean;
  /** Whether the note can be rebuilt from its text and photos without losing anything. */
  editable: boolean;
  /** The HTML of the empty lines below the text, which `text` leaves out. */
  emptyLines: string;
};

const EMPTY_LINE = '<p></p>';

function emptyLinesBelow(html: string): string {
  let end = html.length;
  // A note without text still has its first line.
  while (end > EMPTY_LINE.length && html.endsWith(EMPTY_LINE, end)) end -= EMPTY_LINE.length;
  return html.slice(end);
}

const plainText = (html: string): string =>
  decodeEntities(
    withoutTags(html.replace(/<br\b[^<>]*>/gi, '\n').replace(/<\/p>\s*(?=<p[\s>])/gi, '\n'), ''),
  ).trimEnd();

const hasOtherTags = (html: string): boolean =>
  /<[a-z!/]/i.test(html.replace(/<\/?p(\s[^<>]*)?>|<br\b[^<>]*>/gi, ''));

const attribute = (tag: string, name: string) => {
  const value = new RegExp(`\\s${name}\\s*=\\s*"([^"]*)"`, 'i').exec(tag)?.[1];
  return value === undefined ? undefined : decodeEntities(value);
};

export function parseNote(html: string | null | undefined): ParsedNote {
  const body = html ?? '';
  const tags = body.match(IMAGE) ?? [];
  const head = tags[0] ? body.slice(0, body.indexOf(tags[0])) : body;
  const tail = body.slice(head.length).replace(IMAGE, '');
  const images = tags.flatMap((tag) => {
    const src = attribute(tag, 'src');
    const width = attribute(tag, 'width');
    return src ? [{ src, ...(width ? { width } : {}) }] : [];
  });
  const hasTextBehind = plainText(tail).trim() !== '';
  const isOnlyImages = !hasTextBehind && !hasOtherTags(tail);
  const isFormatted = hasOtherTags(head);
  const emptyLines = emptyLinesBelow(head);
  const markdown = isFormatted && isOnlyImages ? htmlToMarkdown(head) : null;
  if (markdown !== null && haveSameWords(markdownToNoteHtml(markdown) ?? '', head)) {
    return { text: markdown, images, isFormatted, editable: true, emptyLines };
  }
  const text = plainText(images.length === 0 || hasTextBehind || isFormatted ? body : head);
  return { text, images, isFormatted, editable: !isFormatted && isOnlyImages, emptyLines };
}

const imageHtml = ({ src, width }: NoteImage) =>
  `<img src="${escapeHtml(src)}"${width ? ` width="${escapeHtml(width)}"` : ''}><p></p>`;

/** The text as formatted HTML; null if it has no formatting. */
export const formattedText = ({
  text,
  isFormatted,
}: Pick<ParsedNote, 'text' | 'isFormatted'>): string | null =>
  isFormatted || containsMarkdown(text) ? markdownToNoteHtml(text) : null;

/** The note's HTML for what was written in the field. */
export const noteBody = (note: Omit<ParsedNote, 'editable' | 'emptyLines'>, emptyLines = ''): string =>
  (formattedText(note) ?? plainLines(note.text)) + emptyLines + note.images.map(imageHtml).join('');
