import type { Editor } from '@tiptap/core';
import { GapCursor } from '@tiptap/pm/gapcursor';
import type { Node } from '@tiptap/pm/model';
import { TextSelection } from '@tiptap/pm/state';
import { StepMap } from '@tiptap/pm/transform';

/** Where the words at this place are in the other version of the text. */
function placeIn({ content: after }: Node, { content: before }: Node, place: number): number {
  const start = before.findDiffStart(after);
  if (start === null) return place;
  const { a, b } = before.findDiffEnd(after)!;
  // Where words repeat, both ends may lie before the start.
  const overlap = Math.max(0, start - Math.min(a, b));
  return new StepMap([start, a + overlap - start, b + overlap - start]).map(place);
}

/** Replaces the text with one from the app. The caret stays with its words. */
export function replaceText(editor: Editor, text: Node): void {
  const { tr, selection } = editor.state;
  const caret = placeIn(text, tr.doc, selection.head);
  tr.replaceWith(0, tr.doc.content.size, text.content);
  const $caret = tr.doc.resolve(caret);
  tr.setSelection(
    selection instanceof GapCursor
      ? new GapCursor($caret).getBookmark().resolve(tr.doc)
      : TextSelection.between($caret, $caret),
  );
  editor.view.dispatch(tr.setMeta('addToHistory', false).setMeta('preventUpdate', true));
}
