/*
 * Checks dueOn for a start after the due day, a start on that day and no start.
 */
import { expect, test } from 'vitest';
import { dayAfter } from '@/ui/calendar-days';
import { dueOn } from './due-dates';

test('work is due at the end of the day, and starts no later than on it', () => {
  const tomorrow = dayAfter(new Date(2026, 2, 28, 15, 30), 1);
  const dueDate = new Date(2026, 2, 29, 23, 59).toISOString();
  const starting = (date: Date) => dueOn(tomorrow, { startDate: date.toISOString() });
  expect(starting(new Date(2026, 2, 30))).toEqual({
    dueDate,
    startDate: new Date(2026, 2, 29).toISOString(),
  });
  // 20:00 lies before the deadline of 23:59, so the result has no startDate at all.
  expect(starting(new Date(2026, 2, 29, 20))).toEqual({ dueDate });
  expect(dueOn(tomorrow, {})).toEqual({ dueDate });
});
