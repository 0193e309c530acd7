/*
 * Checks the pure rules behind the date range sheet: the range it opens with, what a pressed day
 * changes, which days are marked and how far a drag must go.
 */
import { expect, test } from 'vitest';
import { dateText } from '../pickers/month-rules';
import { daysOf, monthAfterDrag, pressDay, seedRange } from './range';

/**
 * Months count from 0, so 2 is March 2026. Local times are used, as the rules work with local
 * days.
 */
const at = (day: number, hour = 12) => new Date(2026, 2, day, hour);
const now = at(15, 9);

test.each([
  ['nothing', null, null, [now, now]],
  ['an invalid date', new Date(Number.NaN), null, [now, now]],
  ['a due date', null, at(3), [at(3), at(3)]],
  ['a start in the past', at(3), null, [at(3), now]],
  ['a start to come', at(20), null, [at(20), at(20)]],
  ['both, in the wrong order', at(20), at(3), [at(20), at(3)]],
])('opened with %s', (_, startDate, dueDate, [start, end]) => {
  expect(seedRange(startDate, dueDate, now)).toEqual({ start, end });
});

test.each([
  ['a start after the end moves the end', 'start', 20, [20, 20]],
  ['a start before the end leaves it', 'start', 2, [2, 10]],
  ['an end', 'end', 20, [5, 20]],
  ['no end before the start', 'end', 4, [5, 10]],
  ['the end on the day of a late start', 'end', 5, [5, 5]],
] as const)('%s', (_, tab, day, days) => {
  // The start is at 18:00 and a picked day gets noon. Pressing day 5 as the end would thus fall
  // six hours too early, so the end takes the start's time.
  const { start, end } = pressDay({ start: at(5, 18), end: at(10) }, tab, dateText(at(day)));
  expect([start.getDate(), end.getDate()]).toEqual(days);
  expect(end >= start).toBe(true);
});

test('the marked days run over a month, or are the start alone', () => {
  expect(daysOf({ start: at(30, 23), end: new Date(2026, 3, 1, 1) }, '2026-03-12')).toEqual([
    '2026-03-30',
    '2026-03-31',
    '2026-04-01',
  ]);
  expect(daysOf({ start: at(9), end: at(3) }, '2026-03-12')).toEqual(['2026-03-09']);
  const ages = { start: new Date('0100-01-01'), end: new Date('9999-01-01') };
  // A range wider than the page marks each of its 42 cells, six weeks of seven days.
  expect(daysOf(ages, '2026-03-12')).toHaveLength(42);
});

test('only a drag of 40 points or more changes the month', () => {
  expect([-40, -39, 39, 40].map(monthAfterDrag)).toEqual([1, 0, 0, -1]);
});
