import type { ReviewEntry } from '@/data/api';
import { startOfDay } from '@/ui/calendar-days';

/** The due dates that can be set with one press, in days from today. */
export const DUE_CHIPS = [
  ['today', 0],
  ['tomorrow', 1],
  ['in3', 3],
  ['nextWeek', 7],
] as const;

/** The dates of work that is due at the end of `day`. A start after that moves to the day's beginning. */
export function dueOn(day: Date, { startDate }: Pick<ReviewEntry, 'startDate'>) {
  const due = startOfDay(day);
  due.setHours(23, 59);
  const startsLater = !!startDate && Date.parse(startDate) > due.getTime();
  return {
    dueDate: due.toISOString(),
    ...(startsLater ? { startDate: startOfDay(day).toISOString() } : {}),
  };
}

/** Whether the day on which the work was due is over. */
export const isOverdue = ({ status, dueDate }: ReviewEntry, now: number): boolean =>
  status !== 'done' && !!dueDate && Date.parse(dueDate) < startOfDay(new Date(now)).getTime();
