import type { Reminder } from '@/data/api';
import { firstOccurrenceAt, toMinute } from '@/data/reminders';
import { now } from '@/platform/clock';
import { isForOthers, isOpenAt, nextTurnAt, triggersOf } from './alert-times';
import { dueAlert, isAlarmReminder, snoozedAlert } from './reminder-alert';
import type { Alert } from './ring';

/** An alert that is to ring at once would come before it is set. */
const SHORTEST_LEAD_MS = 1000;

const isComing = ({ at }: Alert): boolean => at > now() + SHORTEST_LEAD_MS;

const timeOf = (date: string | null | undefined): number => toMinute(Date.parse(date ?? ''));

/** When the reminder is due next, and how often after that, as far as the server has told. */
function comingTurns(reminder: Reminder): number[] {
  const { timing, rangeOccurrences = [] } = reminder;
  if (timing?.mode !== 'absolute' || isForOthers(reminder)) return [];
  const open = rangeOccurrences.filter(({ status }) => status === 'pending').map(({ at }) => timeOf(at));
  const next = toMinute(nextTurnAt(reminder));
  // A list that holds it knows better: it may have been completed ahead of its time.
  const isListed = rangeOccurrences.some(({ at }) => timeOf(at) === next);
  return isListed || !isOpenAt(reminder, next) ? open : [next, ...open];
}

/** The alerts of a reminder that are still to come. */
export const comingAlerts = (reminder: Reminder): Alert[] =>
  comingTurns(reminder)
    .flatMap((occurrenceAt) =>
      triggersOf(reminder, occurrenceAt).map((at) => dueAlert(reminder, at, { occurrenceAt })),
    )
    .filter(isComing);

/**
 * Whether the server tells a phone that it can reach: when a plain reminder is due, but for the first time. An
 * alarm rings all the same.
 */
export function isPushed(reminder: Reminder, { at, data }: Alert): boolean {
  const isFirst = at === toMinute(firstOccurrenceAt(reminder) ?? Number.NaN);
  return !isAlarmReminder(reminder) && at === data.occurrenceAt && !isFirst;
}

/** What was put off until then, where it still waits for the user. */
export function putOffAlert(reminder: Reminder, snoozedUntil: string | undefined): Alert[] {
  const at = Date.parse(snoozedUntil ?? '');
  if (!isOpenAt(reminder, at)) return [];
  return [snoozedAlert(reminder, at, { occurrenceAt: timeOf(reminder.scheduledAt) || at })].filter(isComing);
}
