import { monthGrid } from '../calendar-days';
import { dateText } from '../pickers/month-rules';

export type DateRange = { start: Date; end: Date };
/** Which end of the range the next pressed day sets. */
export type RangeTab = 'start' | 'end';

const isValid = (date: Date | null | undefined): date is Date => !!date && !Number.isNaN(date.getTime());
const later = (one: Date, other: Date) => (one > other ? one : other);

/** The range that the sheet opens with. An end that nobody has set is never in the past. */
export function seedRange(startDate: Date | null, dueDate: Date | null, now: Date): DateRange {
  const start = isValid(startDate) ? startDate : null;
  const due = isValid(dueDate) ? dueDate : null;
  return { start: start ?? due ?? now, end: due ?? (start ? later(start, now) : now) };
}

/** A picked day has no time: noon keeps it the same day in most time zones, and the second tells it from a named time. */
const noonOf = (day: string): Date => new Date(`${day}T12:00:01`);

/** The range after a press on a day. A day before the start can't become the end; the start's own day can. */
export function pressDay({ start, end }: DateRange, tab: RangeTab, day: string): DateRange {
  const noon = noonOf(day);
  if (tab === 'start') return { start: noon, end: later(noon, end) };
  return day < dateText(start) ? { start, end } : { start, end: later(noon, start) };
}

/** The first and the last day. */
export const endsOf = ({ start, end }: DateRange): [string, string] => [
  dateText(start),
  dateText(later(start, end)),
];

/** The days of the range on a month's calendar page, which also shows days of the months around it. */
export function daysOf(range: DateRange, month: string): string[] {
  const [first, last] = endsOf(range);
  return monthGrid(noonOf(month))
    .map(dateText)
    .filter((day) => day >= first && day <= last);
}

/** Which month a released drag leads to: the next, the one before or none. */
export const monthAfterDrag = (dx: number): 1 | -1 | 0 => (dx <= -40 ? 1 : dx >= 40 ? -1 : 0);
