import type { Editor } from '@tiptap/core';
import { Fragment, type Node, Slice } from '@tiptap/pm/model';
import { ownEntry } from '@/data/own-entry';
import { post } from './elements';
import type { PastedPicture } from './messages';
import { addPreviews, newPictures } from './note-image';
import { insertImage } from './pictures';

/**
 * With its content in it, a pasted picture would make the text too long to be saved. So it stands there under a
 * short address until the app has stored it as a photo, and the text is saved without it.
 */
const PASTED = /^pasted:\d+$/;
/** Starts with the time: a page that is loaded anew must not reuse the addresses of the one before. */
let last = Date.now();

function newAddress(): string {
  last += 1;
  return `pasted:${last}`;
}

function shortAddress(content: string): string {
  const source = newAddress();
  addPreviews({ [source]: content });
  return source;
}

const shorten = (node: Node): Node =>
  /^\s*data:/i.test(node.attrs.src)
    ? node.type.create({ ...node.attrs, src: shortAddress(node.attrs.src) }, null, node.marks)
    : node.copy(shortenAll(node.content));

const shortenAll = ({ content }: Fragment): Fragment => Fragment.from(content.map(shorten));

const MARKDOWN = /(!\[[^\]]*\]\()\s*(data:image\/[^)\s]+)/gi;

export const shortenMarkdown = (text: string): string =>
  text.replace(MARKDOWN, (_, before, content) => before + shortAddress(content));

export const transformPasted = ({ content, openStart, openEnd }: Slice): Slice =>
  new Slice(shortenAll(content), openStart, openEnd);

/** Gives new pictures to the app, and shows what became of the others. Undo can bring back any of them. */
export function updatePictures(editor: Editor): void {
  const added: PastedPicture[] = [];
  const tr = editor.state.tr.setMeta('addToHistory', false);
  editor.state.doc.descendants((node, at) => {
    const source = node.attrs.src;
    if (!PASTED.test(source)) return;
    const photo = newPictures.get(source);
    const place = tr.mapping.map(at);
    if (photo) tr.setNodeAttribute(place, 'src', photo);
    else if (photo === null) tr.delete(place, place + node.nodeSize);
    else if (photo === undefined) {
      const content = ownEntry(window.__notePreviews, source);
      if (!content) return;
      newPictures.set(source, '');
      added.push({ source, content });
    }
  });
  if (tr.docChanged) editor.view.dispatch(tr);
  if (added.length > 0) post({ type: 'picture-paste', payload: added });
}

const readFile = (file: File) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });

/**
 * Inserts copied or dropped picture files, and returns whether there were any. Programs also add a picture of the
 * text or the cells that one copies: there the text counts.
 */
export function insertFiles(
  editor: Editor,
  data: DataTransfer | null,
  { content }: Slice,
  place: number,
): boolean {
  const files = Array.from(data?.files ?? []).filter(({ type }) => type.startsWith('image/'));
  if (files.length === 0 || content.textBetween(0, content.size).trim()) return false;
  let next = place;
  for (const file of files) {
    const source = newAddress();
    insertImage(editor, source, next);
    next = editor.state.selection.to;
    void readFile(file).then((picture) => {
      addPreviews({ [source]: picture });
      updatePictures(editor);
    });
  }
  return true;
}
