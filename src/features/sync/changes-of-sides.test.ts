import { expect, test } from 'vitest';
import type { Fields } from '@/data/offline';
import { changesOfSides } from './changes-of-sides';

const note = (richContent: string) => ({ richContent });
const photo = (id: string, server = '') => `<img src="${server}/api/files/${id.repeat(24)}"><p></p>`;
const table = (eggs: string) =>
  `<table><tr><td><p>Milk</p></td><td><p>2</p></td></tr><tr><td><p>Eggs</p></td><td><p>${eggs}</p></td></tr></table>`;
const list = (...texts: string[]) => ({ items: texts.map((text, place) => ({ _id: `${place}`, text })) });

test.each<[string, Fields, Fields, Fields | null, ReturnType<typeof changesOfSides>, disputed?: string]>([
  [
    'lines of a note',
    note('<p>Soup</p><ul><li><p>Oven</p></li></ul>'),
    note('<p>Soup &amp; <b>bre</b>ad</p><ul><li><p>Oven</p></li></ul>'),
    note('<p>Soup</p><ul><li><p>Oven, hot</p></li></ul>'),
    { local: ['Soup & bread'], server: ['Oven, hot'] },
  ],
  [
    'ticks in a note',
    note('<ul><li data-type="taskItem" data-checked="false"><div><p>Flour</p></div></li></ul>'),
    note('<ul><li data-type="taskItem" data-checked="true"><div><p>Flour</p></div></li></ul>'),
    note('<ul><li data-type="taskItem" data-checked="false"><div><p>Rye flour</p></div></li></ul>'),
    { local: ['✓ Flour'], server: ['Rye flour'] },
  ],
  [
    'a photo in a note',
    note(`<p>Soup</p>${photo('a')}`),
    note(`<p>Soup, hot</p>${photo('a')}`),
    note(`<p>Soup</p>${photo('a', 'https://a.b')}${photo('b')}`),
    { local: ['Soup, hot'], server: ['📷'] },
  ],
  [
    'items of a list',
    list('Milk', 'Eggs'),
    { items: [...list('Oat milk', 'Eggs').items, { text: 'Jam' }] },
    list('Cold milk', 'Eggs'),
    { local: ['• Oat milk', '• Jam'], server: ['• Cold milk'] },
  ],
  [
    'an item that was removed, while others have put a photo on it',
    list('Milk', 'Eggs'),
    list('Milk'),
    { items: list('Milk', 'Eggs').items.map((item) => ({ ...item, images: [item.text] })) },
    { local: ['✕ Eggs'], server: [] },
  ],
  [
    'items, beside one that was archived before: no save names it',
    { items: [...list('Milk').items, { _id: '9', text: 'Soap', isArchived: true }] },
    list('Oat milk'),
    { items: [...list('Cold milk').items, { _id: '9', text: 'Soap', isArchived: true }] },
    { local: ['• Oat milk'], server: ['• Cold milk'] },
  ],
  [
    'new words in a list that the person no longer sees, not the items of others that they removed',
    list('Milk', 'Eggs'),
    { items: [...list('Milk').items, { text: 'Jam' }] },
    null,
    { local: ['• Jam'], server: [] },
  ],
  [
    'a cell that says the same as another one',
    note(table('5')),
    note(table('7')),
    note(table('2')),
    { local: ['Eggs 7'], server: ['Eggs 2'] },
  ],
  [
    'a drawing, while others have only written',
    { ...note('<p>a</p>'), drawingData: null },
    { drawingData: [{ width: 2 }] },
    { ...note('<p>c</p>'), drawingData: [] },
    { local: ['✏️'], server: [] },
  ],
  ['a new name', note('<p>a</p>'), { title: 'b' }, note('<p>c</p>'), { local: [], server: [] }],
  ['two new names', { title: 'a' }, { title: 'b' }, { title: 'c' }, { local: ['b'], server: ['c'] }, 'title'],
  [
    'another date, while others have done the task',
    { status: 'todo', dueDate: null },
    { dueDate: '2030-05-01T10:00:01.000Z' },
    { status: 'done', dueDate: null },
    { local: ['dueDate: 01.05.2030'], server: [] },
  ],
])(
  'a question tells what each side has changed: %s',
  (_, baseData, localData, serverData, words, disputed = '') => {
    expect(changesOfSides({ baseData, localData, serverData, fieldConflicts: [disputed] })).toEqual(words);
  },
);
