import type { Editor } from '@tiptap/core';
import { Fragment, type Node, Slice } from '@tiptap/pm/model';
import { ownEntry } from '@/data/own-entry';
import { IMAGE } from '../html/parse';
import { post } from './elements';
import type { PastedPicture } from './messages';
import { addPreviews } from './note-image';
import { insertImage } from './pictures';

/**
 * With its content in it, a pasted picture would make the text too long to be saved. So it stands there under a
 * short address until the app has stored it as a photo, and the text is saved without it.
 */
const PASTED = /^pasted:\d+$/;
/** Starts with the time: a page that is loaded anew must not reuse the addresses of the one before. */
let last = Date.now();

/** What became of the pictures: null if one couldn't be stored, '' while the app is storing it. */
const photos = new Map<string, string | null>();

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

/** The text as it is saved. */
export const savedHtml = (editor: Editor): string =>
  editor.getHTML().replace(IMAGE, (tag) => (tag.includes(' src="pasted:') ? '' : tag));

/** Gives new pictures to the app, and shows what became of the others. Undo can bring back any of them. */
export function updatePictures(editor: Editor): void {
  const added: PastedPicture[] = [];
  const tr = editor.state.tr.setMeta('addToHistory', false);
  editor.state.doc.descendants((node, at) => {
    const source = node.attrs.src;
    if (!PASTED.test(source)) return;
    const photo = photos.get(source);
    const place = tr.mapping.map(at);
    if (photo) tr.setNodeAttribute(place, 'src', photo);
    else if (photo === null) tr.delete(place, place + node.nodeSize);
    else if (photo === undefined) {
      const content = ownEntry(window.__notePreviews, source);
      if (!content) return;
      photos.set(source, '');
      added.push({ source, content });
    }
  });
  if (tr.docChanged) editor.view.dispatch(tr);
  if (added.length > 0) post({ type: 'picture-paste', payload: added });
}

/** `src` is the photo's address, or null if the picture couldn't be stored. */
export function settlePicture(editor: Editor, source: string, src: string | null, hasCaret: boolean): void {
  const isKnown = photos.has(source);
  photos.set(source, src);
  // Another text has replaced the one with the picture, or the phone had ended this page.
  if (src && !isKnown) insertImage(editor, src, hasCaret);
  else updatePictures(editor);
}

/** Call when another text replaces the one in which the pictures are. */
export const forgetPictures = (): void => photos.clear();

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
  hasCaret: boolean,
): boolean {
  const files = Array.from(data?.files ?? []).filter(({ type }) => type.startsWith('image/'));
  if (files.length === 0 || content.textBetween(0, content.size).trim()) return false;
  for (const file of files) {
    const source = newAddress();
    insertImage(editor, source, hasCaret);
    void readFile(file).then((picture) => {
      addPreviews({ [source]: picture });
      updatePictures(editor);
    });
  }
  return true;
}
