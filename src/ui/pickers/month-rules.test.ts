import { expect, test } from 'vitest';
import { dateText, firstOfMonth, isMonthSwipe, onDay, swipeDirection } from './month-rules';

test('31 March, the next month, its 30th: 30 April at the same time of day', () => {
  const value = new Date(2025, 2, 31, 14, 30, 15, 250);
  const april = firstOfMonth(dateText(value), 1);
  expect(april).toBe('2025-04-01');
  expect(onDay(value, '2025-04-30')).toEqual(new Date(2025, 3, 30, 14, 30, 15, 250));
  expect(value.getDate()).toBe(31);
});

test('months cross the year', () => {
  expect(firstOfMonth('2025-12-31', 1)).toBe('2026-01-01');
  expect(firstOfMonth('2025-01-15', -1)).toBe('2024-12-01');
});

test.each([
  [-40, 0, 0],
  [-60, 0, 1],
  [-20, -0.3, 1],
  [60, 0, -1],
  [60, -0.3, 1],
])('a drag of %i released at speed %f leads to %i', (dx, speed, direction) => {
  expect(swipeDirection(dx, speed)).toBe(direction);
});

test('only a clearly sideways drag is a swipe', () => {
  expect(isMonthSwipe(-20, 10)).toBe(true);
  expect(isMonthSwipe(-20, 18)).toBe(false);
  expect(isMonthSwipe(7, 0)).toBe(false);
});
