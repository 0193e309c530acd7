import { expect, test } from 'vitest';
import { changesBetween, placeAfter } from './changes';

const week = 'Mon: bread\nTue: rolls|\nWed: cake\nThu: pie';
const many = (line: string) => `${line}\n`.repeat(1500);

/** The ends of lines, as the editor counts them. */
const text = (lines: string) => `\n\n${lines.replaceAll('\n', '\n\n')}\n\n`;

/** "|" is where the caret is before, and has to be after. */
test.each([
  ['lines above and below changed', week, 'Mon: dark bread\nTue: rolls|\nWed: cake\nThu: apple pie'],
  ['its own line changed too', week, 'Mon: dark bread\nOn Tue: 12 rolls|\nWed: cake\nThu: apple pie'],
  ['its own word changed too', week, 'Mon: dark bread\nTue: buns|\nWed: cake\nThu: apple pie'],
  ['lines added around it', week, `Sun: -\n${week}\nFri: tea`],
  ['one of many equal lines', 'egg\negg\neg|g\negg', 'tea\negg\negg\neg|g\negg\nsalt'],
  ['its line removed', 'Mon\nTue|\nWed', 'Mon|\nWed'],
  ['a word of its own ends with the same letters', 'the |old cake', 'the |cheesecake'],
  ['a long text', `a\n${many('b')}c|\nd\ne`, `A\n${many('b')}c|\nd\nE`],
  ['more differences than are told apart', `${many('b')}c|`, `${many('a')}c|`],
])('the caret after a change by others: %s', (_, before, after) => {
  const changes = changesBetween(text(before.replace('|', '')), text(after.replace('|', '')));
  expect(placeAfter(changes, text(before).indexOf('|'))).toBe(text(after).indexOf('|'));
});
