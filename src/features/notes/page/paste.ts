import { Extension } from '@tiptap/core';
import type { Slice } from '@tiptap/pm/model';
import { NodeSelection, Plugin, Selection } from '@tiptap/pm/state';
import { CellSelection, handlePaste as pasteIntoTable } from '@tiptap/pm/tables';
import type { EditorView } from '@tiptap/pm/view';
import { post } from './elements';
import { shortenMarkdown } from './pasted-pictures';
import { goBelow } from './pictures';
import { readHtml } from './read-html';

/** Most of them count only at the start of a line: "Milk - 2" is no list, and stays a paragraph of its own. */
const MARKS = [/^[ \t]*(#{1,6}\s|[-*+]\s|\d+\.\s|\|.+\|)/m, /\*\*[^*]+\*\*/, /```/, /\]\(pasted:/];
const MAX_MARKDOWN = 200_000;

const FORMATS = ['bold', 'italic', 'underline', 'strike', 'link'];
const FORMATTED_BLOCKS = ['table', 'bulletList', 'orderedList', 'taskList', 'heading', 'image'];
/** Bold text with these characters still counts as markdown: it may come from a code editor. */
const SIGNS = /[#*_~`]/;

function isFormatted({ content }: Slice): boolean {
  let isFound = false;
  content.descendants(({ type, marks, text = '' }) => {
    const hasFormat = marks.some((mark) => FORMATS.includes(mark.type.name)) && !SIGNS.test(text);
    isFound ||= hasFormat || FORMATTED_BLOCKS.includes(type.name);
  });
  return isFound;
}

/** What web pages have in place of pictures that weren't loaded yet: a dot, or an empty drawing. */
const PLACEHOLDERS = /<img\b[^>]*?\ssrc="data:[^"]{0,200}"[^>]*>/gi;

/** Empty lines: those of mails would get lost, and those between the paragraphs of documents would take two lines. */
const IN_MAILS = /<div\b[^<>]*>\s*<br\b[^<>]*>\s*<\/div>/gi;
const IN_DOCUMENTS = /(<\/(?:p|div|h\d|[ou]l)>)((?:\s*<br\b[^<>]*>)+)(?=\s*<(?:p|div|h\d|[ou]l)\b)/gi;

/** Some documents have a picture of a checkbox in front of each item. */
const DRAWN_BOXES = /<img\b[^>]*\saria-roledescription="checkbox"[^>]*>/gi;
const asBox = (picture: string) =>
  `<input type="checkbox"${/\salt="checked"/i.test(picture) ? ' checked' : ''}>`;

/** Copied words bring the colour of their page along. Dark on dark, neither they nor what follows could be read. */
const COLORS = /(<span\b[^<>]*[\s"';])color:[^"';<>]*/gi;

const isFromNote = (html: string) => html.includes('data-pm-slice');

/** Keeps the ticks of pasted checkboxes. Other HTML stays as it is: `readHtml` would lose parts of tables. */
export function transformPastedHTML(pasted: string): string {
  const html = (isFromNote(pasted) ? pasted : pasted.replace(COLORS, '$1'))
    .replace(DRAWN_BOXES, asBox)
    .replace(PLACEHOLDERS, '')
    .replace(IN_MAILS, '<p></p>')
    .replace(IN_DOCUMENTS, (_, end, lines) => end + lines.replace(/<br\b[^>]*>/gi, '<p></p>'));
  return /type\s*=\s*["']?checkbox/i.test(html) ? readHtml(html) : html;
}

/** Hands pasted markdown to the app, which sends it back as HTML. */
export function handlePaste(view: EditorView, { clipboardData }: ClipboardEvent, pasted: Slice): boolean {
  // In a code block, markdown stays as it is.
  if (view.state.selection.$from.parent.type.spec.code) return false;
  const html = clipboardData?.getData('text/html') ?? '';
  // Text from an editor like this one, or with formatting, keeps its own formatting.
  if (isFromNote(html) || (html && isFormatted(pasted))) return false;
  const text = shortenMarkdown(clipboardData?.getData('text/plain') ?? '');
  if (text.length > MAX_MARKDOWN || !MARKS.some((mark) => mark.test(text))) return false;
  post({ type: 'markdown-paste', payload: text });
  return true;
}

/** A phone's keyboard types what one chooses from its clipboard. After several lines, the caret would be too far up. */
export function pasteTyped(view: EditorView, { inputType, data, cancelable }: InputEvent): boolean {
  if (inputType !== 'insertText' || !cancelable || !data?.includes('\n') || data === '\n') return false;
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', data);
  return view.pasteText(data, new ClipboardEvent('paste', { clipboardData }));
}

function pasteCells(view: EditorView, event: ClipboardEvent, pasted: Slice): boolean {
  if (!pasteIntoTable(view, event, pasted)) return false;
  const { selection, tr } = view.state;
  if (selection instanceof CellSelection) {
    const { pos, nodeAfter } = selection.$headCell;
    const end = Selection.near(tr.doc.resolve(pos + nodeAfter!.nodeSize - 1), -1);
    if (end instanceof NodeSelection) goBelow(tr, end.to);
    else tr.setSelection(end);
    view.dispatch(tr);
  }
  return true;
}

/** Puts the caret behind cells that were pasted into a table: the next letter would replace them all. */
export const CellPaste = Extension.create({
  name: 'cellPaste',
  // Before the table's own, but an address that is pasted over words makes them a link.
  priority: 101,
  addProseMirrorPlugins: () => [new Plugin({ props: { handlePaste: pasteCells } })],
});
