import type { Editor, JSONContent } from '@tiptap/core';
import { NodeSelection, TextSelection, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';

/** Moves the caret to the empty line below a picture, which is added if there is none. */
export function goBelow(tr: Transaction, end: number): void {
  const { paragraph } = tr.doc.type.schema.nodes;
  const next = tr.doc.nodeAt(end);
  if (next?.type !== paragraph || next?.content.size) tr.insert(end, paragraph!.create());
  tr.setSelection(TextSelection.create(tr.doc, end + 1));
}

/** Where the pasted content begins and ends. */
function placeOfPaste([paste, ...later]: readonly Transaction[]): [start: number, end: number] {
  let start = 0;
  let end = 0;
  for (const map of paste!.mapping.maps) {
    map.forEach((_from, _to, newStart, newEnd) => {
      start = newStart;
      end = newEnd;
    });
  }
  for (const { mapping } of later) {
    start = mapping.map(start, -1);
    end = mapping.map(end);
  }
  return [start, end];
}

/**
 * Moves the caret below a picture, rule or table at the end of a paste. The editor selects that, or what follows it, or
 * goes into the last cell: the next letter would replace a picture, or join other words. `transactions` are the
 * paste and what it has led to.
 */
export function leavePicture(editor: Editor, transactions: readonly Transaction[]): void {
  const { selection, tr } = editor.state;
  const [start, end] = placeOfPaste(transactions);
  const $end = tr.doc.resolve(end);
  const place = $end.depth > 0 && $end.parentOffset === 0 ? $end.before() : end;
  const last = place > start ? tr.doc.resolve(place).nodeBefore : null;
  const isClosed = last?.type.name === 'table' || (last?.isBlock && last.isAtom);
  if (!(selection instanceof NodeSelection) && !isClosed) return;
  goBelow(tr, place);
  editor.view.dispatch(tr);
}

export const placeAt = (view: EditorView, { clientX, clientY }: DragEvent): number =>
  view.posAtCoords({ left: clientX, top: clientY })!.pos;

/** Inserts a picture, and moves the caret to the line below. Within a line, it would cut a word: it goes below. */
export function insertImage(editor: Editor, src: string, place: number): void {
  const $place = editor.state.doc.resolve(place);
  const isWithin = $place.parent.isTextblock && $place.parentOffset > 0;
  editor
    .chain()
    .insertContentAt(isWithin ? $place.end() : place, { type: 'image', attrs: { src } })
    .command(({ tr }) => {
      let end = 0;
      tr.doc.descendants((node, at) => {
        if (node.type.name === 'image' && node.attrs.src === src) end = at + node.nodeSize;
      });
      goBelow(tr, end);
      return true;
    })
    .run();
  // Chromium would write above a picture that has taken the caret's line, though it shows the caret below.
  const caret = document.getSelection();
  if (editor.view.hasFocus() && caret?.anchorNode) caret.collapse(caret.anchorNode, caret.anchorOffset);
}

export type DeletedImage = { src: string; pos: number; node: JSONContent };

/** Removes a picture from the note, and remembers its position. */
export function removeImage(editor: Editor, src: string): void {
  let position = -1;
  editor.state.doc.descendants((node, at) => {
    if (position < 0 && node.type.name === 'image' && node.attrs.src === src) position = at;
    return position < 0;
  });
  const node = position < 0 ? null : editor.state.doc.nodeAt(position);
  if (!node) return;
  window.__lastDeletedImage = { src, pos: position, node: node.toJSON() };
  editor.view.dispatch(editor.state.tr.delete(position, position + node.nodeSize));
}

/** Puts a removed picture back in its position, or at the end if the note has become shorter. */
export function restoreImage(editor: Editor, src: string): void {
  const deleted = window.__lastDeletedImage;
  if (deleted?.src !== src) return;
  window.__lastDeletedImage = null;
  const end = editor.state.doc.content.size;
  const image = editor.schema.nodeFromJSON(deleted.node);
  try {
    editor.view.dispatch(editor.state.tr.insert(Math.min(deleted.pos, end), image));
  } catch {
    editor.view.dispatch(editor.state.tr.insert(end, image));
  }
}
