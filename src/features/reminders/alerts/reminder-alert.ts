import type { Reminder } from '@/data/api';
import { i18n, type TextKey } from '@/i18n';
import type { Alert } from './ring';

/** Who adds an alert to the user's notifications. */
export type ListedBy = 'device' | 'server';

/** The data that an alert of this device carries. */
export type ReminderNotificationData = {
  type: 'reminder';
  reminderId: string;
  /** When the alert rings, and when the occurrence that it is about is due. */
  triggerAt: number;
  occurrenceAt: number;
  /** Only after a snooze: the time of the alert that the user snoozed. */
  snoozedFrom?: number;
  alertType: 'notification' | 'alarm';
  listedBy: ListedBy;
  url: string;
};

export type AlertAbout = { occurrenceAt: number; snoozedFrom?: number };

/** The fields of a reminder that an alert needs. A `DueReminder` has them too. */
export type Ringing = Pick<Reminder, '_id' | 'title' | 'description' | 'alerts'>;

export const isAlarmReminder = ({ alerts }: Pick<Reminder, 'alerts'>): boolean => alerts?.type === 'alarm';

export const alertId = (reminderId: unknown, at: unknown): string => `${reminderId}:${at}`;

function alertOf(
  reminder: Ringing,
  at: number,
  about: AlertAbout & { listedBy: ListedBy },
  bodyKey: TextKey,
): Alert {
  const reminderId = String(reminder._id);
  const data: ReminderNotificationData = {
    type: 'reminder',
    reminderId,
    triggerAt: at,
    ...about,
    alertType: isAlarmReminder(reminder) ? 'alarm' : 'notification',
    url: `/reminders/${encodeURIComponent(reminderId)}`,
  };
  return {
    id: alertId(reminderId, at),
    title: reminder.title || i18n.t('remindersPage.due.fallbackTitle'),
    body: reminder.description || i18n.t(bodyKey),
    at,
    isAlarm: isAlarmReminder(reminder),
    data,
  };
}

export const dueAlert = (reminder: Ringing, at: number, about: AlertAbout & { listedBy: ListedBy }): Alert =>
  alertOf(reminder, at, about, 'remindersPage.due.notificationBody');

export const snoozedAlert = (reminder: Ringing, at: number, about: AlertAbout): Alert =>
  alertOf(reminder, at, { ...about, listedBy: 'device' }, 'remindersPage.snoozedNotificationBody');
