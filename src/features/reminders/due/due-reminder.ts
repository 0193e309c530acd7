import type { Reminder, ReminderTiming } from '@/data/api';
import {
  isReminderOccurrenceDismissed,
  type ReminderDismissals,
  type ReminderSnoozes,
  toMinute,
} from '@/data/reminders';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { alertTimes, isOpenAt, type ReminderNotificationData } from '../alerts';

const DAY_MS = 24 * 60 * 60 * 1000;

/** What the card shows. Times are whole minutes, so that an alert is recognised wherever it comes from. */
export type DueReminder = Pick<Reminder, '_id' | 'title' | 'description' | 'alerts' | 'timing'> & {
  /** The time of the alert for which the card is shown. */
  _dueTrigger: number;
  /** When the occurrence itself is due. Early alerts ring before that time, snoozed ones after it. */
  _occurrenceAt: number;
  /** Only after a snooze: the time of the alert that the user snoozed. */
  _snoozedFrom?: number;
};

export const dueKey = ({ _id, _dueTrigger }: DueReminder): string => `${_id}:${_dueTrigger}`;

const absolute = (time: number): ReminderTiming => ({
  mode: 'absolute',
  absolute: new Date(time).toISOString(),
});

/** The latest alert of the last 24 hours. Older ones are ignored. */
function latestDue(triggers: number[], now: number): number | undefined {
  const due = triggers.filter((at) => at <= now && at >= now - DAY_MS);
  return due.length > 0 ? Math.max(...due) : undefined;
}

/** What has come due of one reminder, if anything. */
function dueOf(reminder: Reminder, snoozedUntil: string | undefined, now: number): DueReminder | null {
  const { occurrenceAt, triggers: all } = alertTimes(reminder) ?? { occurrenceAt: 0, triggers: [] };
  // What had passed when the reminder was set or moved is nothing to react to, unless that is its only time.
  const setAt = toMinute(Date.parse(reminder.updatedAt ?? ''));
  const isOnce = (reminder.recurrence?.frequency ?? 'once') === 'once';
  const triggers = all.filter((at) => (isOnce && at >= occurrenceAt) || !(at < setAt));
  if (!snoozedUntil) {
    const trigger = latestDue(triggers, now);
    if (trigger === undefined || !isOpenAt(reminder, occurrenceAt)) return null;
    return { ...reminder, timing: absolute(trigger), _dueTrigger: trigger, _occurrenceAt: occurrenceAt };
  }
  const snoozeEnd = toMinute(Date.parse(snoozedUntil));
  // The alerts before the end of the snooze are those that were snoozed.
  const trigger = latestDue([snoozeEnd, ...triggers.filter((at) => at > snoozeEnd)], now);
  if (trigger === undefined || !isOpenAt(reminder, Math.max(snoozeEnd, occurrenceAt))) return null;
  return {
    ...reminder,
    timing: absolute(trigger),
    _dueTrigger: trigger,
    _occurrenceAt: Date.parse(reminder.scheduledAt ?? '') || occurrenceAt || snoozeEnd,
    _snoozedFrom: latestDue(triggers, snoozeEnd),
  };
}

type OnDevice = {
  snoozes: ReminderSnoozes;
  dismissals: ReminderDismissals;
  shown: ReadonlySet<string>;
  /** The latest alert of each reminder that came while another was shown. */
  waiting: ReadonlyMap<string, DueReminder>;
};

/** The first reminder that has come due after `since` and that the user has neither seen nor closed. */
export function findDueReminder(
  reminders: Reminder[],
  { snoozes, dismissals, shown, waiting }: OnDevice,
  now: number,
  since = 0,
): DueReminder | null {
  for (const reminder of reminders) {
    const snoozedUntil = snoozes[reminder._id];
    if (snoozedUntil && Date.parse(snoozedUntil) > now) continue;
    const alerted = waiting.get(reminder._id);
    const isAlertedOpen = alerted && isOpenAt(reminder, alerted._occurrenceAt);
    const due = dueOf(reminder, snoozedUntil, now) ?? (isAlertedOpen ? alerted : null);
    if (!due || due._dueTrigger < since || shown.has(dueKey(due))) continue;
    if (!isReminderOccurrenceDismissed(dismissals, due._id, due._dueTrigger)) return due;
  }
  return null;
}

/** When the next reminder or snooze comes due, as far as this device knows. Infinity if none does. */
export function nextDueAt(reminders: Reminder[], snoozes: ReminderSnoozes, now: number): number {
  const times = reminders.flatMap((reminder) => [
    Date.parse(snoozes[reminder._id] ?? ''),
    ...(alertTimes(reminder)?.triggers ?? []),
  ]);
  return Math.min(...times.filter((time) => time > now));
}

/** What an alert of this device is about. Alarms carry their numbers as text. */
export function dueFromAlert({ title, body, data, at }: DeviceNotification, now: number): DueReminder {
  const alert = data as Partial<Record<keyof ReminderNotificationData, unknown>>;
  const timeOf = (value: unknown) => toMinute(Number(value ?? Number.NaN));
  const isTime = (time: number) => !Number.isNaN(new Date(time).getTime());
  const trigger = [timeOf(alert.triggerAt), timeOf(at)].find(isTime) ?? toMinute(now);
  const snoozedFrom = timeOf(alert.snoozedFrom);
  return {
    _id: String(alert.reminderId ?? ''),
    title,
    description: body,
    timing: absolute(trigger),
    alerts: { type: alert.alertType === 'alarm' ? 'alarm' : 'notification' },
    _dueTrigger: trigger,
    _occurrenceAt: isTime(timeOf(alert.occurrenceAt)) ? timeOf(alert.occurrenceAt) : trigger,
    ...(isTime(snoozedFrom) ? { _snoozedFrom: snoozedFrom } : {}),
  };
}

/** The same reminder at the end of its snooze. */
export const afterSnooze = (due: DueReminder, snoozeEnd: number): DueReminder => ({
  ...due,
  timing: absolute(snoozeEnd),
  _dueTrigger: toMinute(snoozeEnd),
  _snoozedFrom: due._snoozedFrom ?? due._dueTrigger,
});
