import { expect, test } from 'vitest';
import { parseAnswer } from './odd-entries';

const note = { _id: 'n', title: 'a,null,b', projectId: null, images: ['/a.jpg', { url: '/b.jpg' }] };

test.each([
  ['a list', [null, note, 5, 'x'], [note]],
  ['lists by name', { notes: [note, null], ids: ['a', null] }, { notes: [note], ids: ['a'] }],
  ['lists by project', { data: { tasks: { p: [null] } } }, { data: { tasks: { p: [] } } }],
  [
    'a list in a record',
    [{ _id: 'c', items: [null, { text: 'a' }] }],
    [{ _id: 'c', items: [{ text: 'a' }] }],
  ],
  ['a record', note, note],
])('%s loses only what is no entry', (_, sent, read) => {
  expect(parseAnswer(JSON.stringify(sent))).toEqual(read);
});
