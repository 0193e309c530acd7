import type { Reminder } from '@/data/api';
import { firstOccurrenceAt, toMinute } from '@/data/reminders';

const MINUTE_MS = 60_000;

type Timed = Pick<Reminder, 'timing' | 'recurrence' | 'alerts'>;

export type AlertTimes = {
  /** When the first occurrence is due. */
  occurrenceAt: number;
  /** When this device rings for it, in the order of `offsetsMinutes`. */
  triggers: number[];
};

/** Null for a reminder whose time depends on a date of its source. */
export function alertTimes(reminder: Timed): AlertTimes | null {
  const first = firstOccurrenceAt(reminder);
  if (first === null) return null;
  const occurrenceAt = toMinute(first);
  return { occurrenceAt, triggers: triggersOf(reminder, occurrenceAt) };
}

/** When the reminder is due next. Prefers `nextOccurrenceAt`, as a series may have begun long ago. */
export const nextOccurrenceAt = (
  reminder: Pick<Reminder, 'timing' | 'recurrence' | 'nextOccurrenceAt'>,
): number => Date.parse(reminder.nextOccurrenceAt ?? '') || (firstOccurrenceAt(reminder) ?? Number.NaN);

/** When the alerts ring for an occurrence that is due at the given time. */
export function triggersOf({ alerts }: Pick<Reminder, 'alerts'>, occurrenceAt: number): number[] {
  const chosen = alerts?.offsetsMinutes ?? [];
  const offsets = chosen.length > 0 ? chosen : [0];
  const triggers = offsets.map((offset) => occurrenceAt - Number(offset ?? 0) * MINUTE_MS);
  return [...new Set(triggers.filter(Number.isFinite))];
}

/** Whether the user still has to react to an occurrence, as far as the reminder itself tells. */
export function isOpenAt(reminder: Reminder, occurrenceAt: number): boolean {
  const { status, myStatus, scheduledAt } = reminder;
  if (['completed', 'cancelled', 'canceled'].includes(String(status))) return false;
  if (myStatus && myStatus !== 'pending') return false;
  if (isForOthers(reminder)) return false;
  // With a later `scheduledAt` the reminder has moved on to its next occurrence.
  return !(toMinute(Date.parse(scheduledAt ?? '')) > occurrenceAt);
}

/** True if the user has set the reminder only for others. */
export const isForOthers = ({ audience, myStatus }: Reminder): boolean =>
  audience?.type === 'selected' && !myStatus;
