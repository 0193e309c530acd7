import { CONTENT_FIELDS } from '@/data/content-fields';
import type { Note } from '@/data/records';
import { withoutTags } from '@/data/without-tags';
import { BLOCK_TAGS, decodeEntities, IMAGE } from '../html/parse';

export type ContentField = (typeof CONTENT_FIELDS.note)[number];
/** The fields of a note that the user edits. */
export type NoteContent = Required<Pick<Note, ContentField>>;

export const EMPTY_BODY = '<p></p>';
export const EMPTY_CONTENT: NoteContent = { title: '', richContent: EMPTY_BODY, drawingData: [], images: [] };

const plainSpaces = (text: string) => text.replace(/&(#x20|#32|nbsp);/gi, ' ');

const IMAGE_WITHOUT_LINE = new RegExp(`${IMAGE.source}(?!\\s*<p[\\s>])`, 'gi');

/** A body as it is shown and saved: each picture has a line below it, where the user can go on writing. */
export const normalizeEditorHtml = (html: string | null | undefined): string =>
  plainSpaces(html || EMPTY_BODY).replace(IMAGE_WITHOUT_LINE, '$&<p></p>');

export const visibleText = (html: string | null | undefined): string =>
  decodeEntities(withoutTags(html ?? ''))
    .replace(/\s+/g, ' ')
    .trim();

type Body = Partial<Pick<NoteContent, 'richContent' | 'drawingData' | 'images'>>;

/** Whether a note contains anything except its title. */
export const hasNoteBody = ({ richContent, drawingData, images }: Body): boolean =>
  visibleText(richContent) !== '' ||
  /<img\b/i.test(richContent ?? '') ||
  !!drawingData?.length ||
  !!images?.length;

export const contentOf = (note: Partial<Note>): NoteContent => ({
  title: plainSpaces(note.title ?? ''),
  richContent: normalizeEditorHtml(note.richContent),
  drawingData: Array.isArray(note.drawingData) ? note.drawingData : [],
  images: note.images ?? [],
});

const BLOCK = `</?(?:${[...BLOCK_TAGS, 'td', 'th', 'img'].join('|')})(?:\\s[^<>]*)?>`;
const BETWEEN_BLOCKS = new RegExp(`(${BLOCK})\\s+(?=${BLOCK})`, 'gi');

/** The form in which two versions of a field are compared. */
const comparable: { [Field in ContentField]: (content: NoteContent) => string } = {
  title: ({ title }) => plainSpaces(title).trim(),
  richContent: ({ richContent }) => normalizeEditorHtml(richContent).replace(BETWEEN_BLOCKS, '$1').trim(),
  drawingData: ({ drawingData }) => JSON.stringify(drawingData),
  images: ({ images }) => JSON.stringify(images),
};

/** Tells most versions of a drawing apart. To compare a page full of strokes as texts would hold up the next one. */
const hasOtherLength = (field: ContentField, a: NoteContent, b: NoteContent) =>
  field === 'drawingData' && a.drawingData.length !== b.drawingData.length;

export const isSameField = (field: ContentField, a: NoteContent, b: NoteContent): boolean =>
  a[field] === b[field] || (!hasOtherLength(field, a, b) && comparable[field](a) === comparable[field](b));

/** The fields in which two versions differ. */
export const changedFields = (a: NoteContent, b: NoteContent): ContentField[] =>
  CONTENT_FIELDS.note.filter((field) => !isSameField(field, a, b));
