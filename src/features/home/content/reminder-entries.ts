import type { Reminder } from '@/data/api';
import type { Id, IsoTime } from '@/data/records';
import { occurrenceTimes, type ReminderSnoozes } from '@/data/reminders';

/** One occurrence of a reminder. */
export type HomeReminderEntry = Reminder & {
  _type: 'reminder';
  _key: string;
  /** When it is due, or until when it was put off on this device. */
  _date: IsoTime;
  /** The original due time. It identifies the occurrence, however often that is snoozed. */
  _dueAt: IsoTime;
  /** Missing if the server hasn't created the occurrence yet. */
  _occurrenceId?: Id;
  _done: boolean;
};

const HIDDEN = ['cancelled', 'missed'];

export const reminderEntries = (
  reminders: readonly Reminder[],
  snoozes: ReminderSnoozes,
): HomeReminderEntry[] =>
  reminders.flatMap((reminder) => entriesOf(reminder, snoozes[String(reminder._id ?? reminder.id)]));

function entriesOf(reminder: Reminder, snoozedUntil: IsoTime | undefined): HomeReminderEntry[] {
  const id = String(reminder._id ?? reminder.id);
  const { rangeOccurrences: occurrences } = reminder;
  if (!Array.isArray(occurrences)) {
    const dueAt = reminder.timing?.absolute || reminder.scheduledAt;
    const date = snoozedUntil || dueAt;
    if (!date) return [];
    const isDone = reminder.myStatus === 'completed';
    return [{ ...reminder, _type: 'reminder', _key: id, _date: date, _dueAt: dueAt || date, _done: isDone }];
  }
  const timeOf = occurrenceTimes(reminder, snoozedUntil);
  return occurrences
    .filter(({ at, status }) => !HIDDEN.includes(status) && !Number.isNaN(Date.parse(at)))
    .map((occurrence) => ({
      ...reminder,
      _type: 'reminder',
      _key: `${id}:${occurrence.id}`,
      _date: new Date(timeOf(occurrence)).toISOString(),
      _dueAt: occurrence.at,
      _occurrenceId: occurrence.projected ? undefined : String(occurrence.id),
      _done: occurrence.status === 'completed',
    }));
}
