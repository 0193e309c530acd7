import type { Reminder, ReminderRangeOccurrence } from '../api';
import type { IsoTime } from '../records';

/** Tells when an occurrence is due, or until when it was put off on this device. */
export function occurrenceTimes(
  { rangeOccurrences, alerts }: Reminder,
  snoozedUntil: IsoTime | undefined,
): (occurrence: ReminderRangeOccurrence) => number {
  const end = Date.parse(snoozedUntil ?? '');
  // A snooze belongs to the open occurrence that rang last. If that was an early alert, the occurrence stays.
  const early = Math.max(0, ...(alerts?.offsetsMinutes ?? [])) * 60_000;
  const snoozed = rangeOccurrences?.findLast(
    ({ at, status, projected }) => status === 'pending' && !projected && Date.parse(at) - early < end,
  );
  return (occurrence) =>
    occurrence === snoozed ? Math.max(Date.parse(occurrence.at), end) : Date.parse(occurrence.at);
}
