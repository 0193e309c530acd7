import { afterEach, expect, test, vi } from 'vitest';
import { dayAfter, startOfDay, visibleRange, weekDays } from './calendar-days';

afterEach(() => void vi.unstubAllEnvs());

test('a day without midnight leaves those around it whole', () => {
  vi.stubEnv('TZ', 'Africa/Cairo');
  // The clocks go from midnight to one.
  const friday = startOfDay(new Date(2026, 3, 24, 12));
  expect(friday.getHours()).toBe(1);
  expect(dayAfter(friday)).toEqual(new Date(2026, 3, 25));
  expect(weekDays(friday).map((day) => day.getHours())).toEqual([0, 0, 0, 0, 1, 0, 0]);
  expect(visibleRange('week', friday).from).toEqual(new Date(2026, 3, 20));
});
