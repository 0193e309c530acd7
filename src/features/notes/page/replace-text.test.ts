import { type Editor, getSchema } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { AllSelection, EditorState, type Selection, TextSelection, type Transaction } from '@tiptap/pm/state';
import { StarterKit } from '@tiptap/starter-kit';
import { expect, test } from 'vitest';
import { replaceText } from './replace-text';

const schema = getSchema([StarterKit]);
const paragraph = (line: string) => schema.node('paragraph', null, line ? schema.text(line) : undefined);
const item = (line: string) =>
  schema.node('bulletList', null, schema.node('listItem', null, paragraph(line)));
const read = (lines: string) =>
  schema.node(
    'doc',
    null,
    lines.split('\n').map((line) => (line.startsWith('- ') ? item(line.slice(2)) : paragraph(line))),
  );

/** The selection in a text after others have changed it. */
function selectionAfter(before: string, after: string, select: (doc: Node) => Selection) {
  const doc = read(before);
  const editor = {
    state: EditorState.create({ doc, selection: select(doc) }),
    view: {
      dispatch(tr: Transaction) {
        editor.state = editor.state.apply(tr);
      },
      updateState(state: EditorState) {
        editor.state = state;
      },
    },
  };
  replaceText(editor as unknown as Editor, read(after));
  expect(editor.state.doc).toEqual(read(after));
  return editor.state.selection;
}

test.each([
  ['a line below it', 'Mon\nTue|', 'Mon\nTue|\nWed'],
  ['a line above it', '|Mon\nTue', 'Sun\n|Mon\nTue'],
  ['words behind it', 'Mon|\nTue', 'Mon| and\nTue'],
  ['a line below its empty one', 'Mon\n|', 'Mon\n|\nTue'],
])('the caret stays in its line when others add %s', (_, before, after) => {
  const placeIn = (lines: string) => lines.split('|')[0]!.replaceAll('\n', '  ').length + 1;
  const { from, to } = selectionAfter(before.replace('|', ''), after.replace('|', ''), (doc) =>
    TextSelection.create(doc, placeIn(before)),
  );
  expect([from, to]).toEqual([placeIn(after), placeIn(after)]);
});

test('a text that is selected as a whole can lose its end', () => {
  expect(selectionAfter('- Mon\nTue', '- Mon', (doc) => new AllSelection(doc)).empty).toBe(true);
});
