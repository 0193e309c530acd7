import type { Frequency } from '../../store/types.ts';

export interface Series {
  /** Milliseconds since 1970, as all times here. */
  start: number;
  frequency: Frequency;
  interval: number;
  timeZone: string;
}

const day = 86_400_000;

const month = (146_097 / 4800) * day;

/** The time that one step takes on average: `timesFrom` skips ahead by it, instead of counting every step. */
const averageStep: Record<Frequency, number> = {
  once: Number.POSITIVE_INFINITY,
  daily: day,
  weekly: 7 * day,
  weekdays: (7 * day) / 5,
  monthly: month,
  yearly: 12 * month,
  lastDay: month,
  lastBusinessDay: month,
};

/** The times of a series that are not before `from`, in order. Summer time doesn't change their hour. */
export function* timesFrom(series: Series, from: number): Generator<number> {
  const { start, frequency, timeZone } = series;
  const interval = frequency === 'weekdays' ? 1 : series.interval;
  const wallStart = wallOf(start, timeZone);
  const at = (index: number) => {
    const wall = wallTime(wallStart, frequency, index);
    return wall === wallStart ? start : instantOf(wall, timeZone);
  };
  // If the last working day of the first month is over at the start, the series begins a month later.
  const first = at(0) < start ? 1 : 0;
  const skipped = Math.floor(Math.max(0, from - start) / (averageStep[frequency] * interval));
  // No step is ever more than three away from the average.
  for (let step = Math.max(0, skipped - 3); ; step += 1) {
    const time = at(first + step * interval);
    if (Number.isNaN(time)) return;
    if (time >= from) yield time;
    if (frequency === 'once') return;
  }
}

/** The time of one step of a series. Wall-clock times are counted as if they were UTC. */
function wallTime(start: number, frequency: Frequency, index: number): number {
  if (frequency === 'daily') return start + index * day;
  if (frequency === 'weekly') return start + index * 7 * day;
  if (frequency === 'weekdays') return weekday(start, index);
  if (frequency === 'monthly') return inMonth(start, index, 'same');
  if (frequency === 'yearly') return inMonth(start, index * 12, 'same');
  if (frequency === 'once') return start;
  const last = inMonth(start, index, 'last');
  return frequency === 'lastDay' ? last : last - Math.max(0, weekdayOf(last) - 4) * day;
}

/** Monday is 0. */
const weekdayOf = (time: number) => (new Date(time).getUTCDay() + 6) % 7;

function weekday(start: number, index: number): number {
  const isWeekend = weekdayOf(start) > 4;
  const first = isWeekend ? start + (7 - weekdayOf(start)) * day : start;
  const workingDays = weekdayOf(first) + index;
  return first + (index + 2 * Math.floor(workingDays / 5)) * day;
}

/** A month that is too short for the start's day uses its last day. */
function inMonth(start: number, months: number, which: 'same' | 'last'): number {
  const date = new Date(start);
  const wanted = date.getUTCDate();
  date.setUTCMonth(date.getUTCMonth() + months + 1, 0);
  if (which === 'same') date.setUTCDate(Math.min(wanted, date.getUTCDate()));
  return date.getTime();
}

const formats = new Map<string, Intl.DateTimeFormat>();

function formatOf(timeZone: string): Intl.DateTimeFormat {
  let format = formats.get(timeZone);
  if (!format) {
    const digits = { year: 'numeric', month: 'numeric', day: 'numeric', hour: 'numeric', minute: 'numeric' };
    format = new Intl.DateTimeFormat('en-US', {
      ...(digits as Intl.DateTimeFormatOptions),
      second: 'numeric',
      hourCycle: 'h23',
      timeZone,
    });
    formats.set(timeZone, format);
  }
  return format;
}

/** Close to the last moment that a date can hold. */
const endOfTime = 8e15;

function wallOf(instant: number, timeZone: string): number {
  if (!(Math.abs(instant) <= endOfTime)) return Number.NaN;
  const parts = formatOf(timeZone).formatToParts(instant);
  const part = (type: string) => Number(parts.find((row) => row.type === type)?.value);
  const seconds = [part('hour'), part('minute'), part('second')] as const;
  return Date.UTC(part('year'), part('month') - 1, part('day'), ...seconds) + (instant % 1000);
}

/** The number of the day on which something happens in a time zone. */
export const dayIn = (timeZone: string, instant: number): number =>
  Math.floor(wallOf(instant, timeZone) / day);

/** A time that the clock skips in spring comes an hour later. */
function instantOf(wall: number, timeZone: string): number {
  const guess = wall - (wallOf(wall, timeZone) - wall);
  const corrected = guess + (wall - wallOf(guess, timeZone));
  const isSkipped = wallOf(corrected, timeZone) !== wall;
  return isSkipped ? Math.max(guess, corrected) : corrected;
}

export function isTimeZone(name: string): boolean {
  try {
    return Boolean(formatOf(name));
  } catch {
    return false;
  }
}
