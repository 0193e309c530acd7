import type { Reminder } from '@/data/api';
import { firstOccurrenceAt, toMinute } from '@/data/reminders';

const MINUTE_MS = 60_000;

type Timed = Pick<Reminder, 'timing' | 'recurrence' | 'alerts'>;

export type AlertTimes = {
  /** When the first occurrence is due; what comes after it is the server's to tell. */
  occurrenceAt: number;
  /** When this device alerts to it, in the order of the reminder's list. */
  triggers: number[];
};

/** None for a reminder that follows a date of its source. */
export function alertTimes(reminder: Timed): AlertTimes | null {
  const first = firstOccurrenceAt(reminder);
  if (first === null) return null;
  const occurrenceAt = toMinute(first);
  const chosen = reminder.alerts?.offsetsMinutes ?? [];
  const offsets = chosen.length > 0 ? chosen : [0];
  const triggers = offsets.map((offset) => occurrenceAt - Number(offset ?? 0) * MINUTE_MS);
  return { occurrenceAt, triggers: [...new Set(triggers.filter(Number.isFinite))] };
}

/** Whether that occurrence still waits for the user, as far as the reminder tells. */
export function isOpenAt(reminder: Reminder, occurrenceAt: number): boolean {
  const { status, myStatus, scheduledAt, audience } = reminder;
  if (['completed', 'cancelled', 'canceled'].includes(String(status))) return false;
  if (myStatus && myStatus !== 'pending') return false;
  // Whoever set it for others alone has nothing to do.
  if (audience?.type === 'selected' && !myStatus) return false;
  // By then it speaks of the next one.
  return !(toMinute(Date.parse(scheduledAt ?? '')) > occurrenceAt);
}
