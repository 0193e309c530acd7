import { expect, test } from 'vitest';
import type { Fields } from '@/data/offline';
import { typedWords } from './typed-words';

const note = (richContent: string) => ({ richContent });
const photo = (id: string, server = '') => `<img src="${server}/api/files/${id.repeat(24)}"><p></p>`;
const list = (...texts: string[]) => ({ items: texts.map((text, place) => ({ _id: `${place}`, text })) });

test.each<[string, 'note' | 'checklist', Fields, Fields, Fields, ReturnType<typeof typedWords>]>([
  [
    'lines of a note',
    'note',
    note('<p>Soup</p><ul><li><p>Oven</p></li></ul>'),
    note('<p>Soup &amp; <b>bre</b>ad</p><ul><li><p>Oven</p></li></ul>'),
    note('<p>Soup</p><ul><li><p>Oven, hot</p></li></ul>'),
    { local: ['Soup & bread'], server: ['Oven, hot'] },
  ],
  [
    'ticks in a note',
    'note',
    note('<ul><li data-type="taskItem" data-checked="false"><div><p>Flour</p></div></li></ul>'),
    note('<ul><li data-type="taskItem" data-checked="true"><div><p>Flour</p></div></li></ul>'),
    note('<ul><li data-type="taskItem" data-checked="false"><div><p>Rye flour</p></div></li></ul>'),
    { local: ['✓ Flour'], server: ['Rye flour'] },
  ],
  [
    'a photo in a note',
    'note',
    note(`<p>Soup</p>${photo('a')}`),
    note(`<p>Soup, hot</p>${photo('a')}`),
    note(`<p>Soup</p>${photo('a', 'https://a.b')}${photo('b')}`),
    { local: ['Soup, hot'], server: ['📷'] },
  ],
  [
    'items of a list',
    'checklist',
    list('Milk', 'Eggs'),
    { items: [...list('Oat milk', 'Eggs').items, { text: 'Jam' }] },
    list('Cold milk', 'Eggs'),
    { local: ['• Oat milk', '• Jam'], server: ['• Cold milk'] },
  ],
  ['a new name', 'note', note('<p>a</p>'), { title: 'b' }, note('<p>c</p>'), { local: [], server: [] }],
])(
  'a question tells what each side has written: %s',
  (_, resource_type, baseData, localData, serverData, words) => {
    expect(typedWords({ resource_type, baseData, localData, serverData })).toEqual(words);
  },
);
