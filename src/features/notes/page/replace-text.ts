import type { Editor } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { EditorState, Selection } from '@tiptap/pm/state';
import { type Mappable, StepMap } from '@tiptap/pm/transform';
import { changesBetween } from './changes';

/** The text in a node, with one character for each place that the editor counts. */
const textWithPlaces = ({ children }: Node): string =>
  children.map((node) => node.text ?? (node.isLeaf ? '\0' : `\n${textWithPlaces(node)}\n`)).join('');

/** The selection in the new text: the caret stays with its words, and selected ones stay so if they are the same. */
function selectionIn(text: Node, selection: Selection, places: StepMap): Selection {
  // The caret stays behind its last word, though others have added a line there. In front of a line it goes along.
  const end = selection.empty && !selection.$to.parentOffset ? -1 : selection.to;
  const inside: Mappable = {
    map: (place) => places.map(place, place === end ? -1 : 1),
    mapResult: (place) => places.mapResult(place, place === end ? -1 : 1),
  };
  const kept = selection.getBookmark().map(inside).resolve(text);
  if (selection.empty || kept.content().eq(selection.content())) return kept;
  return Selection.near(text.resolve(inside.map(selection.head)));
}

/**
 * Replaces the text with one from the app. Nothing can be undone then: earlier steps would take back what others have
 * written.
 */
export function replaceText(editor: Editor, text: Node): void {
  const { tr, selection, storedMarks } = editor.state;
  if (text.eq(tr.doc)) return;
  // With the end of a line in front of it, the first line is compared like all others.
  const changes = changesBetween(`\n${textWithPlaces(tr.doc)}`, `\n${textWithPlaces(text)}`);
  const places = new StepMap(
    changes.flatMap(([start, before, after]) => [Math.max(0, start - 1), before, after]),
  );
  tr.replaceWith(0, tr.doc.content.size, text.content);
  tr.setSelection(selectionIn(tr.doc, selection, places)).setStoredMarks(storedMarks);
  editor.view.dispatch(tr.setMeta('preventUpdate', true).setMeta('preventAutolink', true));
  const { doc, selection: caret, plugins } = editor.state;
  editor.view.updateState(EditorState.create({ doc, selection: caret, storedMarks, plugins }));
}
