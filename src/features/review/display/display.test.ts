import type { TFunction } from 'i18next';
import { expect, test } from 'vitest';
import { lightColors } from '@/ui/theme/palettes';
import { reviewCheckbox } from './state-look';
import { reviewDate, reviewTimeAgo } from './times';

const { warning, danger } = lightColors;

test.each([
  [
    { done: true, reviewState: 'changes_requested' },
    { checked: true, icon: 'checkmark' },
  ],
  [{}, { checked: false, icon: 'checkmark' }],
  [
    { status: 'doing', reviewState: 'approved' },
    { checked: false, icon: 'checkmark' },
  ],
  [{ reviewState: 'pending' }, { checked: true, color: warning, icon: 'hourglass-outline' }],
  [{ reviewState: 'changes_requested' }, { checked: true, color: danger, icon: 'arrow-undo' }],
])('the tick box of %o', (record, look) => {
  expect(reviewCheckbox(record, lightColors)).toEqual(look);
});

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

test.each([
  [-HOUR, 'justNow'],
  [0.4 * MINUTE, 'justNow'],
  [59 * MINUTE, 'minutes 59'],
  // Each unit is rounded from the one before.
  [59 * MINUTE + 40_000, 'hours 1'],
  [90 * MINUTE, 'hours 2'],
  [23.5 * HOUR, 'days 1'],
  [36 * HOUR, 'days 2'],
])('an event %i ms ago', (age, text) => {
  const now = Date.parse('2026-03-10T12:00:00Z');
  const t = ((key: string, { count }: { count?: number } = {}) =>
    [key.replace('projectAdmin.ago.', ''), count].join(' ').trim()) as TFunction;
  expect(reviewTimeAgo(now - age, t, now)).toBe(text);
});

test('a date that nobody can read is left out', () => {
  expect(reviewDate('soon', 'en-US')).toBe('');
  expect(reviewDate(null)).toBe('');
  expect(reviewDate('2026-01-05T12:00:00Z', 'en-US')).toBe('Jan 05');
});
