import type { Reminder } from '@/data/api';
import { cancelReminderNotifications, getReminderSnooze } from '@/data/reminders';
import { i18n } from '@/i18n';
import type { NotificationService } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { now } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { alertTimes, isOpenAt } from './alert-times';
import { ensureAlarmChannel, reminderChannel } from './channels';
import { type Alert, notify, scheduleAlarmScreen, scheduleAlert } from './ring';

const EXACT_ALARM_ASKED = 'vemra:exact-alarm-asked:v1';
const TEST_SCREEN_MS = 8000;
const TEST_NOTIFICATION_MS = 5000;
/** An alert that is to ring at once would come before it is set. */
const SHORTEST_LEAD_MS = 1000;

/** What an alert of this device tells of its reminder. */
export type ReminderNotificationData = {
  type: 'reminder';
  reminderId: string;
  /** When the alert rings, and when the occurrence that it is about is due. */
  triggerAt: number;
  occurrenceAt: number;
  /** The alert that was put off until now. */
  snoozedFrom?: number;
  alertType: 'notification' | 'alarm';
  url: string;
};

/** What an alert is about. */
export type AlertAbout = { occurrenceAt: number; snoozedFrom?: number };

/** All that an alert needs to know; a due reminder on the screen is enough of one. */
export type Ringing = Pick<Reminder, '_id' | 'title' | 'description' | 'alerts'>;

export const isAlarmReminder = ({ alerts }: Pick<Reminder, 'alerts'>): boolean => alerts?.type === 'alarm';

function alertOf(reminder: Ringing, at: number, about: AlertAbout, bodyKey: string): Alert {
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
    id: `${reminderId}:${at}`,
    title: reminder.title || i18n.t('remindersPage.due.fallbackTitle'),
    body: reminder.description || i18n.t(bodyKey),
    at,
    isAlarm: isAlarmReminder(reminder),
    data,
  };
}

/** Asked for once on each device, whatever the answer: alerts then come about on time. */
async function ensureExactAlarmPermission(notifications: NotificationService): Promise<void> {
  try {
    if (await notifications.mayRingOnTime()) return;
    if (await keyValueStore.get(EXACT_ALARM_ASKED)) return;
    await keyValueStore.set(EXACT_ALARM_ASKED, '1');
    await notifications.askToRingOnTime();
  } catch (error) {
    console.warn('Kesin alarm izni alınamadı:', (error as Error)?.message);
  }
}

/** When this device is still to ring for a reminder, with what each alert is about. */
async function comingAlerts(reminder: Reminder): Promise<(AlertAbout & { at: number })[]> {
  const first = alertTimes(reminder);
  const isOpen = first !== null && isOpenAt(reminder, first.occurrenceAt);
  const alerts = isOpen ? first.triggers.map((at) => ({ at, occurrenceAt: first.occurrenceAt })) : [];
  // What the user put off comes back all the same.
  const snoozedUntil = Date.parse((await getReminderSnooze(reminder._id)) ?? '');
  const occurrenceAt = Date.parse(reminder.scheduledAt ?? '') || snoozedUntil;
  const latest = Math.max(snoozedUntil, first?.occurrenceAt ?? 0);
  if (snoozedUntil && isOpenAt(reminder, latest)) alerts.push({ at: snoozedUntil, occurrenceAt });
  return alerts.filter(({ at }) => at > now() + SHORTEST_LEAD_MS);
}

/** Replaces the alerts that this device holds for a reminder, and tells how many it has now. */
export async function scheduleReminderNotification(reminder: Reminder): Promise<number> {
  const notifications = await getNotificationsModule();
  if (!notifications) return 0;
  await cancelReminderNotifications(reminder._id);
  const coming = await comingAlerts(reminder);
  if (coming.length === 0) return 0;

  await notifications.setChannel(reminderChannel());
  if (isAlarmReminder(reminder)) await ensureAlarmChannel(notifications);
  if (!(await notifications.askPermission())) return 0;
  await ensureExactAlarmPermission(notifications);
  const alerts = coming.map(({ at, ...about }) =>
    alertOf(reminder, at, about, 'remindersPage.due.notificationBody'),
  );
  await Promise.all(alerts.map((alert) => scheduleAlert(notifications, alert)));
  return alerts.length;
}

/** Has a reminder that was put off ring again, where the user allows notifications. */
export async function scheduleSnoozedReminderNotification(
  reminder: Ringing,
  at: number,
  about: AlertAbout,
): Promise<void> {
  const notifications = await getNotificationsModule();
  if (!notifications || !(await notifications.isPermitted())) return;
  if (isAlarmReminder(reminder)) await ensureAlarmChannel(notifications);
  await scheduleAlert(notifications, alertOf(reminder, at, about, 'remindersPage.snoozedNotificationBody'));
}

/** Lets the user hear an alarm in a few seconds. False where it can't ring. */
export async function scheduleTestAlarmNotification(): Promise<boolean> {
  const notifications = await getNotificationsModule();
  if (!notifications) return false;
  await ensureAlarmChannel(notifications);
  if (!(await notifications.askPermission())) return false;
  const test = {
    id: `test:${now()}`,
    title: i18n.t('remindersPage.alarm.testTitle'),
    body: i18n.t('remindersPage.alarm.testBody'),
    isAlarm: true,
    data: { type: 'alarmTest' },
  };
  if (await scheduleAlarmScreen({ ...test, at: now() + TEST_SCREEN_MS })) return true;
  await notify(notifications, { ...test, at: now() + TEST_NOTIFICATION_MS });
  return true;
}
