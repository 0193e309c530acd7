import { expect, test } from 'vitest';
import { toggleReply, usedReplies } from './quick-replies';
import { toggleRevisionItem } from './revision-items';

test.each([
  ['', 'Test it again', 'Test it again'],
  ['  word ', 'Test it again', 'word\nTest it again'],
  ['Fix the typos\n\n  Test it again  ', 'Test it again', 'Fix the typos'],
  ['Test it again\nword\nTest it again', 'Test it again', 'word'],
  ['Please: Test it again', 'Test it again', 'Please: Test it again\nTest it again'],
])('picking a reply in %j', (note, reply, result) => {
  expect(toggleReply(note, reply)).toBe(result);
});

test('a reply is in use when it is a whole line', () => {
  expect(usedReplies('Fix it now\n  Test it ', ['Fix it', 'Test it'])).toEqual(['Test it']);
});

test('an item is chosen once, however often it stands in the list', () => {
  const milk = { checklistId: 'a', itemId: '1' };
  const bread = { checklistId: 'b', itemId: '1' };
  expect(toggleRevisionItem([milk], bread)).toEqual([milk, bread]);
  expect(toggleRevisionItem([milk, bread, milk], { ...milk })).toEqual([bread]);
});
