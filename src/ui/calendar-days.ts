import { dateText } from './pickers/month-rules';

// Days by the local calendar. Weeks begin on Monday, whatever the language.

/** A seventh of a row, or a hair less: where rounding makes seven days too wide, a phone moves Sunday to the next row. */
export const DAY_WIDTH = '14.28%';

type MaybeDate = Date | null | undefined;

export const startOfDay = (date: Date): Date => new Date(date.getFullYear(), date.getMonth(), date.getDate());

/** The start of the day `days` later. That is midnight, unless a clock change skips it on that day. */
export const dayAfter = (date: Date, days = 1): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

export const startOfMonth = (date: Date): Date => new Date(date.getFullYear(), date.getMonth(), 1);

/** Keeps the time of day across clock changes. */
export function addDays(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

/** The first day of the month that is `months` later. */
export const addMonths = (date: Date, months: number): Date =>
  new Date(date.getFullYear(), date.getMonth() + months, 1);

export const startOfWeek = (date: Date): Date => dayAfter(date, -((date.getDay() + 6) % 7));

/** Equal for two times of one day. */
export const dayKey = dateText;

export const isSameDay = (a: MaybeDate, b: MaybeDate): boolean => !!a && !!b && dayKey(a) === dayKey(b);

export const isSameMonth = (a: MaybeDate, b: MaybeDate): boolean =>
  !!a && !!b && a.getFullYear() === b.getFullYear() && a.getMonth() === b.getMonth();

const daysFrom = (first: Date, count: number) =>
  Array.from({ length: count }, (_, index) => dayAfter(first, index));

export const weekDays = (date: Date): Date[] => daysFrom(startOfWeek(date), 7);

/** Six whole weeks, so that every month is as high as the next. */
export const monthGrid = (date: Date): Date[] => daysFrom(startOfWeek(startOfMonth(date)), 42);

export type CalendarMode = 'week' | 'month';

/** From the first moment that a calendar shows to its last. */
export function visibleRange(mode: CalendarMode, anchor: Date): { from: Date; to: Date } {
  const days = mode === 'week' ? weekDays(anchor) : monthGrid(anchor);
  const last = days.at(-1) as Date;
  return { from: days[0] as Date, to: new Date(dayAfter(last).getTime() - 1) };
}
