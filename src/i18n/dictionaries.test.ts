import { expect, test } from 'vitest';
import en from './dictionaries/en/index.ts';
import pl from './dictionaries/pl/index.ts';
import tr from './dictionaries/tr/index.ts';

/** The endings of plural keys. The singular's key ends in "_one" or has no ending. */
const PLURAL_FORMS = { en: ['other'], pl: ['few', 'many', 'other'], tr: [] };

type Texts = Map<string, string>;

function flatten(node: object, path = '', texts: Texts = new Map()): Texts {
  for (const [name, value] of Object.entries(node)) {
    const key = path ? `${path}.${name}` : name;
    if (typeof value === 'string') texts.set(key, value);
    else flatten(value, key, texts);
  }
  return texts;
}

const languages = { en: flatten(en), pl: flatten(pl), tr: flatten(tr) };
const families = [...languages.pl.keys()]
  .filter((key) => key.endsWith('_few'))
  .map((key) => key.slice(0, -4));
const withoutForm = (key: string) => {
  const base = key.replace(/_(one|few|many|other)$/, '');
  return families.includes(base) ? base : key;
};
const keysOf = (texts: Texts) => [...new Set([...texts.keys()].map(withoutForm))];
const names = (text: string) => [...new Set(text.match(/\{\{.*?\}\}/g))].sort().join(' ');

test.each(['pl', 'tr'] as const)('%s has the keys of English, in the same order', (language) => {
  expect(keysOf(languages[language])).toEqual(keysOf(languages.en));
});

test.each(['en', 'pl', 'tr'] as const)('%s has its plural forms and no others', (language) => {
  const texts = languages[language];
  const missing = families.flatMap((family) => [
    ...(texts.has(family) || texts.has(`${family}_one`) ? [] : [family]),
    ...PLURAL_FORMS[language].map((form) => `${family}_${form}`).filter((key) => !texts.has(key)),
  ]);
  const unused = language === 'pl' ? [] : [...texts.keys()].filter((key) => /_(few|many)$/.test(key));
  expect({ missing, unused }).toEqual({ missing: [], unused: [] });
});

test('every text has the same {{names}} in each language', () => {
  const different = [...languages.pl].flatMap(([key, polish]) => {
    const english = languages.en.get(key) ?? languages.en.get(`${withoutForm(key)}_other`) ?? '';
    const turkish = languages.tr.get(key) ?? languages.tr.get(withoutForm(key)) ?? english;
    return new Set([polish, english, turkish].map(names)).size === 1 ? [] : [key];
  });
  expect(different).toEqual([]);
});
