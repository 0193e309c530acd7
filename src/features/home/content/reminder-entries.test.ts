import { expect, test } from 'vitest';
import type { Reminder } from '@/data/api';
import { reminderEntries } from './reminder-entries';

test("an early alert that was put off moves neither its own occurrence nor yesterday's", () => {
  const times = ['2026-03-10T09:00:00.000Z', '2026-03-11T09:00:00.000Z'];
  const rangeOccurrences = times.map((at) => ({ id: at, at, status: 'pending' }));
  const reminder = { _id: 'r', title: '', alerts: { offsetsMinutes: [60] }, rangeOccurrences } as Reminder;
  const datesAt = (until: string) => reminderEntries([reminder], { r: until }).map(({ _date }) => _date);
  expect(datesAt('2026-03-11T08:15:00.000Z')).toEqual(times);
  // Put off before: it is yesterday's.
  expect(datesAt('2026-03-11T07:15:00.000Z')).toEqual(['2026-03-11T07:15:00.000Z', times[1]]);
});
