import type { Reminder } from '@/data/api';
import { firstOccurrenceAt, toMinute } from '@/data/reminders';
import { now } from '@/platform/clock';
import { isForOthers, isOpenAt, nextOccurrenceAt, triggersOf } from './alert-times';
import { dueAlert, type ListedBy, snoozedAlert } from './reminder-alert';
import type { Alert } from './ring';

/** A closer alert could be due before it has been set. */
const SHORTEST_LEAD_MS = 1000;

export const isComing = ({ at }: Pick<Alert, 'at'>): boolean => at > now() + SHORTEST_LEAD_MS;

const timeOf = (date: string | null | undefined): number => toMinute(Date.parse(date ?? ''));

/** The open occurrences from the next one on, as far as the server has sent them. */
function comingOccurrences(reminder: Reminder): number[] {
  const { timing, rangeOccurrences = [] } = reminder;
  if (timing?.mode !== 'absolute' || isForOthers(reminder)) return [];
  const open = rangeOccurrences.filter(({ status }) => status === 'pending').map(({ at }) => timeOf(at));
  const next = toMinute(nextOccurrenceAt(reminder));
  // If the list contains the next occurrence, its status there counts: it may have been completed early.
  const isListed = rangeOccurrences.some(({ at }) => timeOf(at) === next);
  return isListed || !isOpenAt(reminder, next) ? open : [next, ...open];
}

/**
 * The server notifies people whenever a reminder is due, except its creator the first time. Early alerts and
 * snoozes are left to the device.
 */
export function listedBy(reminder: Reminder, at: number, occurrenceAt: number, isOwn = true): ListedBy {
  const isFirst = at === toMinute(firstOccurrenceAt(reminder) ?? Number.NaN);
  return at === occurrenceAt && !(isOwn && isFirst) ? 'server' : 'device';
}

/** The alerts of the user's own reminder that are still to come. */
export function comingAlerts(reminder: Reminder): Alert[] {
  const alerts = comingOccurrences(reminder).flatMap((occurrenceAt) =>
    triggersOf(reminder, occurrenceAt).map((at) =>
      dueAlert(reminder, at, { occurrenceAt, listedBy: listedBy(reminder, at, occurrenceAt) }),
    ),
  );
  // If two alerts ring at the same time, the one for the earlier occurrence wins.
  return [...new Map(alerts.reverse().map((alert) => [alert.at, alert])).values()].filter(isComing);
}

/** Whether the server's push takes the place of this alert. A push can't ring like an alarm. */
export const isPushed = ({ isAlarm, data }: Alert): boolean => !isAlarm && data.listedBy === 'server';

/** The alert for the end of a snooze, if the occurrence is still open. */
export function putOffAlert(reminder: Reminder, snoozedUntil: string | undefined): Alert[] {
  const at = Date.parse(snoozedUntil ?? '');
  if (!isOpenAt(reminder, at)) return [];
  return [snoozedAlert(reminder, at, { occurrenceAt: timeOf(reminder.scheduledAt) || at })].filter(isComing);
}
