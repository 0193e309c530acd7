import { expect, test } from 'vitest';
import { mergeItems } from './merge-items';

/** "1:Milk 2:Eggs Bread" are two items with ids, and a new one. */
const list = (words: string) =>
  words.split(' ').flatMap((word) => {
    const [id, text] = word.includes(':') ? word.split(':') : [undefined, word];
    return text ? [{ ...(id ? { _id: id } : { localKey: `key ${text}` }), text, images: [] }] : [];
  });

test.each([
  ['both add', '1:a', '1:a Milk', '1:a 2:Eggs', 'a Milk Eggs'],
  ['one rewords, one removes another', '1:a 2:b', '1:A 2:b', '1:a', 'A'],
  ['one moves, one adds', '1:a 2:b 3:c', '3:c 1:a 2:b', '1:a 4:x 2:b 3:c', 'c a x b'],
  ['both reword the same way', '1:a', '1:A', '1:A', 'A'],
  ['both reword', '1:a', '1:A', '1:aa', null],
  ['one rewords what the other removes', '1:a 2:b', '2:b', '1:A 2:b', null],
  ['the other way round', '1:a 2:b', '1:A 2:b', '2:b', null],
])('when %s, the joined list is right', (_case, before, mine, theirs, joined) => {
  const items = mergeItems(list(before), list(mine), list(theirs));
  expect(items?.map(({ text }) => text).join(' ') ?? null).toBe(joined);
});
