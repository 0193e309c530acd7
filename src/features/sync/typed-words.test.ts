import { expect, test } from 'vitest';
import { typedWords } from './typed-words';

const note = (richContent: string) => ({ richContent });
const list = (...texts: string[]) => ({ items: texts.map((text, place) => ({ _id: `${place}`, text })) });

test.each([
  [
    'lines of a note',
    'note',
    note('<p>Soup</p><ul><li><p>Oven</p></li></ul>'),
    note('<p>Soup &amp; <b>bre</b>ad</p><ul><li><p>Oven</p></li></ul>'),
    note('<p>Soup</p><ul><li><p>Oven, hot</p></li></ul>'),
    { local: ['Soup & bread'], server: ['Oven, hot'] },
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
] as const)('a question tells what each side has written: %s', (_, resource_type, ...copies) => {
  const [baseData, localData, serverData, words] = copies;
  expect(typedWords({ resource_type, baseData, localData, serverData })).toEqual(words);
});
