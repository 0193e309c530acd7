import { expect, test } from 'vitest';
import { differenceOf, withDifference } from './difference';

const list = (text: string) => [...text].map((name) => ({ _id: name.toLowerCase(), name }));

test.each([
  ['nothing', 'abc', 'abc', 0],
  ['a change', 'abcd', 'abCd', 1],
  ['a change that moves to the front', 'abcd', 'Cabd', 1],
  ['a new one, one gone, one moved', 'abcde', 'xcdeb', 2],
  ['one that moves to the end', 'abcdef', 'bcdefa', 1],
  ['another order', 'abcdef', 'fedcba', 5],
  ['all gone', 'ab', '', 0],
  ['the first ones', '', 'ab', 2],
])('a list is told by its changes: %s', (_, before, after, written) => {
  const difference = differenceOf({ notes: list(before), at: 1 }, { notes: list(after), at: 1 });
  const copy = JSON.parse(JSON.stringify(difference));
  expect(copy ? withDifference({ notes: list(before), at: 1 }, copy) : null).toEqual(
    copy && { notes: list(after), at: 1 },
  );
  expect(copy?.fields.notes.put.length ?? 0).toBe(written);
});

test('what has no ids or names one twice is told whole; a field can go', () => {
  const before = { order: [{ place: 1 }], twice: list('ab'), texts: ['a'], gone: 1, same: { deep: [1] } };
  const after = { order: [{ place: 2 }], twice: list('aa'), texts: [], gone: undefined, same: { deep: [1] } };
  const difference = JSON.parse(JSON.stringify(differenceOf(before, after)));
  expect(withDifference(before, difference)).toEqual(after);
  expect(Object.keys(difference.fields)).toEqual(['order', 'twice', 'texts']);
});
