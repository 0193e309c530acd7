import type { Reminder } from '../api';

export type ReminderIndicator = { reminder: Reminder; state: 'overdue' | 'upcoming' };

const LATEST_DATE = 8_640_000_000_000_000;

/** The mark that a reminder puts on its task, note or other source; null if nothing is open for the user. */
export function reminderIndicatorState(
  reminder: Reminder | null | undefined,
): ReminderIndicator['state'] | null {
  if (!reminder || reminder.status === 'cancelled') return null;
  if (reminder.myStatus === 'pending') return reminder.isOverdue ? 'overdue' : 'upcoming';
  return !reminder.myStatus && reminder.status === 'active' ? 'upcoming' : null;
}

const nextTime = ({ reminder: { nextOccurrenceAt } }: ReminderIndicator) =>
  nextOccurrenceAt ? Date.parse(nextOccurrenceAt) : LATEST_DATE;

/** Picks the reminder that the mark stands for: an overdue one, or else the next. */
export function pickIndicatorReminder(reminders: readonly Reminder[]): ReminderIndicator | null {
  const marked = reminders.flatMap((reminder) => {
    const state = reminderIndicatorState(reminder);
    return state ? [{ reminder, state }] : [];
  });
  const overdue = marked.find(({ state }) => state === 'overdue');
  return overdue ?? marked.sort((a, b) => nextTime(a) - nextTime(b))[0] ?? null;
}
