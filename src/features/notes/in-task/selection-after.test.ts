import { expect, test } from 'vitest';
import { selectionAfter } from './selection-after';

/** "|" is where the caret is before, and has to be after; two of them are around selected words. */
test.each([
  ['lines around its own changed', 'Mon\nTue|\nWed', 'Monday\nTue|\nSun\nWed'],
  ['a line added above the one that it is in front of', 'Mon\n|Tue', 'Mon\nSun\n|Tue'],
  ['a line added above the first', '|Mon', 'Sun\n|Mon'],
  ['words added behind it', 'Mon|\nTue', 'Mon| and Sun\nTue'],
  ['selected words stay selected', 'Mon\n|Tue|\nWed', 'Monday\n|Tue|\nSun\nWed'],
  ['nobody else’s words are selected', 'Mon\n|Tue|\nWed', 'Mon\nSunday|\nWed'],
  ['a line with other signs', '<3\nMon| Tue', '<b>\nMon| Tue\n'],
  ['everything but an empty line removed', 'Mon|\n', '|'],
])('where one writes on: %s', (_, before, after) => {
  const parse = (text: string) => {
    const start = text.indexOf('|');
    const end = text.lastIndexOf('|') - (text.split('|').length - 2);
    return { text: text.replaceAll('|', ''), selection: { start, end } };
  };
  const [old, next] = [parse(before), parse(after)];
  expect(selectionAfter(old.text, old.selection, next.text)).toEqual(next.selection);
});
