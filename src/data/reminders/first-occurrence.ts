import type { Reminder } from '../api';
import { dateFormat, getDeviceTimeZone } from '../device-time';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

export const toMinute = (time: number): number => Math.floor(time / MINUTE_MS) * MINUTE_MS;

const digits = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
} as const;

/** The offset of a time zone from UTC at that moment. */
function offsetAt(time: number, timeZone: string): number {
  try {
    const format = dateFormat('en-US', { ...digits, hourCycle: 'h23', timeZone });
    const parts = format.formatToParts(time);
    const part = (name: string) => Number(parts.find(({ type }) => type === name)?.value);
    const wall = Date.UTC(part('year'), part('month') - 1, part('day'), part('hour') % 24, part('minute'));
    return wall - toMinute(time);
  } catch {
    // A zone that this device doesn't know.
    return -new Date(time).getTimezoneOffset() * MINUTE_MS;
  }
}

/** Monday is 0. */
const weekdayOf = (wall: number) => (new Date(wall).getUTCDay() + 6) % 7;

function lastOfMonth(wall: number, months: number): number {
  const date = new Date(wall);
  date.setUTCMonth(date.getUTCMonth() + months + 1, 0);
  return date.getTime();
}

const lastWorkingDay = (wall: number, months: number) => {
  const last = lastOfMonth(wall, months);
  return last - Math.max(0, weekdayOf(last) - 4) * DAY_MS;
};

/**
 * The first day from `wall` on that matches the repetition, at the same time of day. `wall` is the local
 * time, in milliseconds as if it were UTC.
 */
function firstMatch(wall: number, frequency: string | undefined): number {
  if (frequency === 'weekdays') return weekdayOf(wall) > 4 ? wall + (7 - weekdayOf(wall)) * DAY_MS : wall;
  if (frequency === 'lastDay') return lastOfMonth(wall, 0);
  if (frequency !== 'lastBusinessDay') return wall;
  const inThisMonth = lastWorkingDay(wall, 0);
  return inThisMonth < wall ? lastWorkingDay(wall, 1) : inThisMonth;
}

/** When a reminder with a fixed time is first due. The chosen day itself may not match the repetition. */
export function firstOccurrenceAt({
  timing,
  recurrence,
}: Pick<Reminder, 'timing' | 'recurrence'>): number | null {
  const start = timing?.mode === 'absolute' ? Date.parse(timing.absolute ?? '') : Number.NaN;
  if (Number.isNaN(start)) return null;
  const timeZone = timing?.timeZone || getDeviceTimeZone();
  const offset = offsetAt(start, timeZone);
  const match = firstMatch(start + offset, recurrence?.frequency);
  if (match === start + offset) return start;
  const guess = match - offset;
  const corrected = match - offsetAt(guess, timeZone);
  // A time that the clock skips in spring comes an hour later.
  const isSkipped = corrected + offsetAt(corrected, timeZone) !== match;
  return isSkipped ? Math.max(guess, corrected) : corrected;
}
