import { dateText } from '../pickers/month-rules';

export type DateRange = { start: Date; end: Date };
/** Which end of the range the next pressed day sets. */
export type RangeTab = 'start' | 'end';

const isValid = (date: Date | null | undefined): date is Date => !!date && !Number.isNaN(date.getTime());
const later = (one: Date, other: Date) => (one > other ? one : other);

/** What the sheet opens with. An end that nobody has set lies never in the past. */
export function seedRange(startDate: Date | null, dueDate: Date | null, now: Date): DateRange {
  const start = isValid(startDate) ? startDate : null;
  const due = isValid(dueDate) ? dueDate : null;
  return { start: start ?? due ?? now, end: due ?? (start ? later(start, now) : now) };
}

const noonOf = (day: string): Date => new Date(`${day}T12:00:00`);

/** The range after a day was pressed, with whole days compared; days before the start can't be the end. */
export function pressDay({ start, end }: DateRange, tab: RangeTab, day: string): DateRange {
  const noon = noonOf(day);
  if (tab === 'start') return { start: noon, end: later(noon, end) };
  return day < dateText(start) ? { start, end } : { start, end: later(noon, start) };
}

/** The days from the first to the last of the range, both included. */
export function daysOf({ start, end }: DateRange): string[] {
  const last = dateText(later(start, end));
  const days = [dateText(start)];
  // At noon, a change to summer time neither skips nor repeats a day.
  const day = noonOf(days[0]!);
  while (days.at(-1)! < last) {
    day.setDate(day.getDate() + 1);
    days.push(dateText(day));
  }
  return days;
}

/** Which month a released drag leads to. */
export const monthAfterDrag = (dx: number): 1 | -1 | 0 => (dx <= -40 ? 1 : dx >= 40 ? -1 : 0);
