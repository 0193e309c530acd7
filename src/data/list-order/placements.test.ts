import { expect, test } from 'vitest';
import { applyListOrder, moveInListOrder, withListOrder } from './placements';

const list = (letters: string) => [...letters].map((_id) => ({ _id }));
const letters = (items: { _id: string }[]) => items.map(({ _id }) => _id).join('');
const at = (...places: [key: string, position: number][]) =>
  places.map(([key, position]) => ({ key, position }));

test.each([
  ['no places', at(), 'ABCDE'],
  ['two crowded places', at(['E', 1], ['D', 0]), 'DEABC'],
  ['a place beyond the end', at(['A', 10]), 'BCDEA'],
  ['equal places and one of a missing item', at(['X', 0], ['C', 1], ['B', 1]), 'ACBDE'],
])('%s', (_, placements, merged) => {
  expect(letters(applyListOrder(list('ABCDE'), placements))).toBe(merged);
});

test('a pinned item stands first, whatever its place', () => {
  expect(letters(withListOrder(list('ABCD'), at(['B', 3]), ({ _id }) => _id === 'B'))).toBe('BACD');
});

test.each([
  ['to the front', 'D', 'A', at(), at(['D', 0])],
  ['to the end', 'A', 'D', at(), at(['A', 3])],
  ['past one with a place', 'C', 'A', at(['B', 1]), at(['C', 0], ['B', 2])],
  ['with places that are not on show', 'A', 'B', at(['X', 7], ['C', 2]), at(['A', 1], ['C', 2], ['X', 7])],
])('a drag %s', (_, moved, target, before, after) => {
  expect(moveInListOrder([...'ABCD'], before, moved, target)).toEqual(after);
});
