import type { Editor, JSONContent } from '@tiptap/core';
import { TextSelection } from '@tiptap/pm/state';

/** Puts a picture where the caret is, and the caret on the line behind it; without a caret it comes last. */
export function insertImage(editor: Editor, src: string, hasCaret: boolean): void {
  const place = hasCaret ? editor.state.selection.to : editor.state.doc.content.size;
  editor
    .chain()
    .insertContentAt(place, { type: 'image', attrs: { src } })
    .command(({ tr, state }) => {
      let end = 0;
      tr.doc.descendants((node, at) => {
        if (node.type.name === 'image' && node.attrs.src === src) end = at + node.nodeSize;
      });
      const next = tr.doc.nodeAt(end);
      if (next?.type.name !== 'paragraph') tr.insert(end, state.schema.nodes.paragraph!.create());
      tr.setSelection(TextSelection.create(tr.doc, end + 1));
      return true;
    })
    .run();
}

let lastDeletedImage: { src: string; position: number; node: JSONContent } | null = null;

/** Takes a picture out of the note, and keeps where it stood. */
export function removeImage(editor: Editor, src: string): void {
  let position = -1;
  editor.state.doc.descendants((node, at) => {
    if (position < 0 && node.type.name === 'image' && node.attrs.src === src) position = at;
    return position < 0;
  });
  const node = position < 0 ? null : editor.state.doc.nodeAt(position);
  if (!node) return;
  lastDeletedImage = { src, position, node: node.toJSON() };
  editor.view.dispatch(editor.state.tr.delete(position, position + node.nodeSize));
}

/** Puts it back there, or at the end when the note has become shorter. */
export function restoreImage(editor: Editor, src: string): void {
  if (lastDeletedImage?.src !== src) return;
  const { position, node } = lastDeletedImage;
  lastDeletedImage = null;
  const end = editor.state.doc.content.size;
  const image = editor.schema.nodeFromJSON(node);
  try {
    editor.view.dispatch(editor.state.tr.insert(Math.min(position, end), image));
  } catch {
    editor.view.dispatch(editor.state.tr.insert(end, image));
  }
}
