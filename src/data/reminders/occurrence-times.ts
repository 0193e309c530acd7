import type { Reminder, ReminderRangeOccurrence } from '../api';
import type { IsoTime } from '../records';
import { least } from './occurrences';

/** Tells when an occurrence is due, or until when it was put off on this device. */
export function occurrenceTimes(
  { rangeOccurrences, alerts }: Reminder,
  snoozedUntil: IsoTime | undefined,
): (occurrence: ReminderRangeOccurrence) => number {
  const end = Date.parse(snoozedUntil ?? '');
  const offsets = alerts?.offsetsMinutes?.length ? alerts.offsetsMinutes : [0];
  const lastRang = ({ at }: ReminderRangeOccurrence) =>
    Math.max(...offsets.map((offset) => Date.parse(at) - offset * 60_000).filter((time) => time < end));
  const open = rangeOccurrences?.filter(
    (each) => each.status === 'pending' && !each.projected && lastRang(each) > -Infinity,
  );
  // A snooze belongs to the open occurrence that rang last; of several, to the first. If that was an early alert, the
  // occurrence stays.
  const snoozed = least(open ?? [], (each) => -lastRang(each));
  return (occurrence) =>
    occurrence === snoozed ? Math.max(Date.parse(occurrence.at), end) : Date.parse(occurrence.at);
}
