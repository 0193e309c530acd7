import { now } from '@/platform/clock';
import { api, type ReminderOccurrence } from '../api';
import { codeOf } from '../connection/failure';
import { patiently } from '../connection/patiently';
import type { Id } from '../records';

/** How many occurrences are fetched to find one. */
export const OCCURRENCE_FETCH_LIMIT = 100;

type DueTime = number | null | undefined;

export const occurrenceState = ({ effectiveStatus, sharedStatus }: ReminderOccurrence) =>
  effectiveStatus || sharedStatus;

/** Whether the user may still act on it. */
export const isActionable = (occurrence: ReminderOccurrence): boolean =>
  typeof occurrence.canComplete === 'boolean'
    ? occurrence.canComplete
    : occurrenceState(occurrence) === 'pending';

function timeOf({ myRecipient, scheduledAt }: ReminderOccurrence): number {
  return Date.parse(myRecipient?.snoozedUntil || myRecipient?.scheduledAt || scheduledAt);
}

/** A snoozed occurrence is near both its own time and its new one. */
function distanceTo(time: number, occurrence: ReminderOccurrence): number {
  const times = [timeOf(occurrence), Date.parse(occurrence.scheduledAt)].filter((at) => !Number.isNaN(at));
  return Math.min(...times.map((at) => Math.abs(at - time)));
}

/** The occurrence with the smallest `measure`; of several, the first. */
export function least<T>(occurrences: readonly T[], measure: (occurrence: T) => number): T | null {
  let best: T | null = null;
  for (const occurrence of occurrences) {
    if (!best || measure(occurrence) < measure(best)) best = occurrence;
  }
  return best;
}

// No reminder comes twice a day: what is farther off is another occurrence, or a reminder that was moved.
const SAME_OCCURRENCE_MS = 12 * 60 * 60 * 1000;

/** Whether two times can belong to the same occurrence. An unknown time matches any. */
export const isSameOccurrence = (one: number, other: number): boolean =>
  !(Math.abs(one - other) > SAME_OCCURRENCE_MS);

/** The occurrence that was due at `time`, whatever its state. */
export const occurrenceNear = (occurrences: ReminderOccurrence[], time: number): ReminderOccurrence | null =>
  least(
    occurrences.filter((occurrence) => distanceTo(time, occurrence) <= SAME_OCCURRENCE_MS),
    (occurrence) => distanceTo(time, occurrence),
  );

/**
 * The occurrence that an action applies to. With a due time, it is the one of that time or none: when today's
 * is done, nobody means tomorrow's. Without one, it is the latest open occurrence that is due, or else the
 * next.
 */
export function currentOccurrence(
  occurrences: ReminderOccurrence[],
  dueTrigger: DueTime = null,
): ReminderOccurrence | null {
  if (Number.isFinite(Number(dueTrigger)) && Number(dueTrigger) > 0) {
    const near = occurrenceNear(occurrences, Number(dueTrigger));
    return near && isActionable(near) ? near : null;
  }
  const open = occurrences.filter((row) => isActionable(row) && !Number.isNaN(timeOf(row)));
  const time = now();
  const due = open.filter((row) => timeOf(row) <= time);
  return due.length > 0 ? least(due, (row) => -timeOf(row)) : least(open, timeOf);
}

/** Sent with a completion or a snooze, so that the server can refuse one that is based on an old state. */
export const recipientRevision = ({ myRecipient, revision, __v }: ReminderOccurrence): number =>
  myRecipient?.revision ?? revision ?? __v ?? 0;

/** Runs `action` on an occurrence as the server has it now; once more when it was changed in between. */
export async function withOccurrence<T>(
  reminderId: Id,
  pick: (occurrences: ReminderOccurrence[]) => ReminderOccurrence | null,
  action: (occurrence: ReminderOccurrence) => Promise<T>,
  isRepeat = false,
): Promise<T | null> {
  const read = () => api.getReminderOccurrences(reminderId, OCCURRENCE_FETCH_LIMIT);
  const occurrence = pick(await patiently(read));
  if (!occurrence) return null;
  try {
    return await action(occurrence);
  } catch (error) {
    if (isRepeat || codeOf(error) !== 'REVISION_CONFLICT') throw error;
    return withOccurrence(reminderId, pick, action, true);
  }
}

export const withCurrentOccurrence = <T>(
  reminderId: Id,
  dueTrigger: DueTime,
  action: (occurrence: ReminderOccurrence) => Promise<T>,
): Promise<T | null> =>
  withOccurrence(reminderId, (occurrences) => currentOccurrence(occurrences, dueTrigger), action);
