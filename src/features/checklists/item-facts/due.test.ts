import { expect, test } from 'vitest';
import { lightColors } from '@/ui/theme/palettes';
import { itemDueMeta } from './due';

const at = (day: number, hour = 12, minute = 0) => new Date(2026, 2, day, hour, minute).toISOString();

const today = new Date(2026, 2, 10);

test.each([
  ['yesterday at 23:00', at(9, 23), false, 'danger'],
  ['today at midnight', at(10, 0), false, 'warning'],
  ['tomorrow at 23:59', at(11, 23, 59), false, 'warning'],
  ['the day after tomorrow', at(12, 0), false, 'muted'],
  ['yesterday, but done', at(9), true, 'muted'],
] as const)('the colour of an item due %s', (_, due, done, color) => {
  expect(itemDueMeta(due, done, 'en', lightColors, today)?.color).toBe(lightColors[color]);
});

test.each([
  [at(10), at(14), 'Mar 10 – Mar 14'],
  [at(10, 8), at(10, 20), 'Mar 10'],
  [at(10), null, 'Mar 10'],
  ['soon', undefined, undefined],
])('the label from %s to %s', (start, due, label) => {
  expect(itemDueMeta(due, false, 'en', lightColors, today, start)?.label).toBe(label);
});
