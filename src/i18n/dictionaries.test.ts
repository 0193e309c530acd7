import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import en from './dictionaries/en/index.ts';
import pl from './dictionaries/pl/index.ts';
import tr from './dictionaries/tr/index.ts';

/** The endings of plural keys. The singular's key ends in "_one" or has no ending. */
const PLURAL_FORMS = { en: ['other'], pl: ['few', 'many', 'other'], tr: [] };
/** The code uses this key, but no dictionary may have it: the button says "Retry" in every language. */
const LEFT_OUT = 'remindersPage.retry';
/** Names of stored values that only look like keys. */
const STORED = ['projectLock.v1.'];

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

test('the code asks for no key that the dictionaries lack', () => {
  const known = [...languages.pl.keys()];
  const isKnown = (key: string, goesOn: boolean) =>
    goesOn
      ? known.some((one) => one.startsWith(key))
      : known.some((one) => one === key || one.startsWith(`${key}.`) || withoutForm(one) === key);

  // A quoted text that begins with a namespace is a key, whether it stands in t() or in a table of labels.
  const quoted = new RegExp(`(['"\`])((?:${Object.keys(en).join('|')})\\.[\\w.-]*)(\\$\\{|\\1)`, 'g');
  const root = join(import.meta.dirname, '../..');
  const unknown = ['src', 'routes'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
      .flatMap((file) =>
        [...readFileSync(join(root, folder, file), 'utf8').matchAll(quoted)]
          .filter(([, , key]) => key !== LEFT_OUT && !STORED.includes(key!))
          .filter(([, , key, end]) => !isKnown(key!, end === '${' || key!.endsWith('.')))
          .map(([, , key]) => `${folder}/${file}: ${key}`),
      ),
  );
  expect(unknown).toEqual([]);
  expect(known).not.toContain(LEFT_OUT);
});
