/*
 * Checks `mergeItems` on short texts that stand for checklists: the base, the own list and the
 * server's, in that order. The first table has merges that need no winner, the second those where
 * the winner matters.
 */
import { expect, test } from 'vitest';
import { mergeItems } from './merge-items';

/** "1:Milk 2:Eggs Bread" are two items with ids, and a new one. */
const list = (words: string) =>
  words.split(' ').flatMap((word) => {
    const [id, text] = word.includes(':') ? word.split(':') : [undefined, word];
    return text ? [{ ...(id ? { _id: id } : { localKey: `key ${text}` }), text, images: [] }] : [];
  });

const joined = (words: string[], winner?: 'local' | 'server') => {
  const [before, mine, theirs] = words.map(list);
  const items = mergeItems(before!, mine!, theirs!, winner);
  // An undecided dispute has to stay null, apart from an empty list, which gives an empty text.
  return items?.map(({ text }) => text).join(' ') ?? null;
};

// In the third case only the own list has a new order, 3 1 2, so it leads. Item 4 goes in behind
// 1, which it follows on the server: 3 1 4 2, or 'c a x b'.
test.each([
  ['both add', '1:a', '1:a Milk', '1:a 2:Eggs', 'a Milk Eggs'],
  ['one rewords, one removes another', '1:a 2:b', '1:A 2:b', '1:a', 'A'],
  ['one moves, one adds', '1:a 2:b 3:c', '3:c 1:a 2:b', '1:a 4:x 2:b 3:c', 'c a x b'],
  ['both reword the same way', '1:a', '1:A', '1:A', 'A'],
])('when %s, the joined list is right, whoever wins', (_case, before, mine, theirs, result) => {
  const words = [before, mine, theirs];
  expect([joined(words), joined(words, 'local'), joined(words, 'server')]).toEqual([result, result, result]);
});

// Two different orders are no dispute: without a winner the own order stands, as the last case
// shows. Null comes only from items.
test.each([
  ['both reword', '1:a 2:b', '1:A 2:b Milk', '1:aa 2:B', null, 'A B Milk', 'aa B Milk'],
  ['one rewords what the other removes', '1:a 2:b', '2:b', '1:A 2:b', null, 'b', 'A b'],
  ['the other way round', '1:a 2:b', '1:A 2:b', '2:b', null, 'A b', 'b'],
  ['both have an item that the base lacks', '1:a', '1:a 2:b', '1:a 2:B', null, 'a b', 'a B'],
  ['both move', '1:a 2:b 3:c', '3:c 1:a 2:b', '2:b 1:a 3:c', 'c a b', 'c a b', 'b a c'],
])('when %s, the winner decides about that alone', (_case, before, mine, theirs, unasked, local, server) => {
  const words = [before, mine, theirs];
  expect([joined(words), joined(words, 'local'), joined(words, 'server')]).toEqual([unasked, local, server]);
});
