import { expect, test } from 'vitest';
import { createBlock, decodeDescription, encodeDescription, isBlockEmpty, markBlockEdited } from './index';

const read = (text: string) =>
  decodeDescription(text).blocks.map(({ type, text, done }) =>
    type === 'check' ? [type, text, done] : [type, text],
  );

const EMPTY = [['text', '']];

test.each<[string, string, unknown]>([
  ['a plain sentence, spaces kept', '  Buy milk ', [['text', '  Buy milk ']]],
  ['nothing', '', EMPTY],
  ['broken JSON', '__DESCV4__{"blocks":[', EMPTY],
  ['an object without blocks', '__DESCV4__{}', EMPTY],
  ['no blocks', '__DESCV4__{"blocks":[]}', EMPTY],
  [
    'blocks with gaps and unknown types',
    '__DESCV3__{"blocks":[{"type":"video","text":"a","done":true},{"type":"check","text":"b"},{"text":""}]}',
    [
      ['text', 'a'],
      ['check', 'b', false],
      ['text', ''],
    ],
  ],
  [
    'a text with check items',
    '__DESCV2__{"text":"Intro","items":[{"id":"1","text":"one","done":1},{"text":" "}]}',
    [
      ['text', 'Intro'],
      ['check', 'one', true],
    ],
  ],
  [
    'a blank text with one item',
    '__DESCV2__{"text":" ","items":[{"text":"one"}]}',
    [['check', 'one', false]],
  ],
  ['a bare list of items', '__CHECKLIST__[{"text":"one"},null]', [['check', 'one', false]]],
  ['an object where a list belongs', '__CHECKLIST__{"text":"one"}', EMPTY],
])('reads %s', (_case, stored, expected) => {
  expect(read(stored)).toEqual(expected);
});

test('a stored description comes back letter for letter', () => {
  const nobody = '"authorEmail":null,"createdAt":null,"editedByEmail":null,"updatedAt":null';
  const stored =
    '__DESCV4__{"blocks":[' +
    `{"id":"a","type":"text","text":"Çay — 1",${nobody}},` +
    `{"id":"b","type":"check","text":"süt","done":true,${nobody}}]}`;
  expect(encodeDescription(decodeDescription(stored))).toBe(stored);
  expect(read(encodeDescription({ blocks: [] }))).toEqual(EMPTY);
});

test('a block tells who made it and who changed it last', () => {
  const made = createBlock({ type: 'check', text: ' ', authorEmail: 'ada@example.org' });
  expect(made).toMatchObject({
    done: false,
    authorEmail: 'ada@example.org',
    editedByEmail: null,
    updatedAt: null,
  });
  expect(made.createdAt).toMatch(/^\d{4}-\d\d-\d\dT.*\.\d{3}Z$/);
  expect(isBlockEmpty(made)).toBe(true);
  const edited = markBlockEdited(made, 'bo@example.org');
  expect(edited).toMatchObject({
    id: made.id,
    authorEmail: 'ada@example.org',
    editedByEmail: 'bo@example.org',
  });
  expect(edited.updatedAt).not.toBeNull();
});
