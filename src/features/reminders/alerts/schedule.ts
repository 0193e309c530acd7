/*
 * Sets alerts for a saved reminder, for a snooze and for a trial alarm. All three give up if there
 * is no notifications module. A saved reminder goes through `setAlerts`, which compares it with
 * the alerts already held; the other two schedule directly, so they prepare the alarm channel
 * themselves.
 */
import type { Reminder } from '@/data/api';
import { changeAlerts } from '@/data/reminders';
import { currentSession } from '@/data/session';
import { i18n } from '@/i18n';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { now } from '@/platform/clock';
import { ensureAlarmChannel } from './channels';
import { comingAlerts } from './coming-alerts';
import { type AlertAbout, isAlarmReminder, type Ringing, snoozedAlert } from './reminder-alert';
import { notify, scheduleAlarmScreen, scheduleAlert } from './ring';
import { setAlerts } from './set-alerts';

const TEST_SCREEN_MS = 8000;
const TEST_NOTIFICATION_MS = 5000;

/** Sets the alerts for the next occurrence of a saved reminder. Returns their number. */
export async function scheduleReminderNotification(reminder: Reminder): Promise<number> {
  // Taken before the first `await`, so that it is the session in which the call began. Once that
  // has ended, `setAlerts` stops.
  const session = currentSession();
  const notifications = await getNotificationsModule();
  if (!notifications) return 0;
  const alerts = comingAlerts(reminder);
  // Without coming alerts the user isn't asked, but `setAlerts` still runs and can cancel outdated
  // ones.
  if (alerts.length > 0 && !(await notifications.askPermission())) return 0;
  // Just one reminder is known here. With `isWhole` false, `setAlerts` keeps the held alerts of
  // all others.
  const known = { listed: [reminder], own: [reminder], isWhole: false };
  await changeAlerts(() => setAlerts(notifications, known, () => !session.hasEnded));
  return alerts.length;
}

/** Sets the alert for the end of a snooze, if the user allows notifications. */
export async function scheduleSnoozedReminderNotification(
  reminder: Ringing,
  at: number,
  about: AlertAbout,
): Promise<void> {
  const notifications = await getNotificationsModule();
  if (!notifications || !(await notifications.isPermitted())) return;
  if (isAlarmReminder(reminder)) await ensureAlarmChannel(notifications);
  await scheduleAlert(notifications, snoozedAlert(reminder, at, about));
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
  // Each attempt reads the clock anew, so the fallback rings a full five seconds after the first
  // attempt has failed.
  if (await scheduleAlarmScreen({ ...test, at: now() + TEST_SCREEN_MS })) return true;
  await notify(notifications, { ...test, at: now() + TEST_NOTIFICATION_MS });
  return true;
}
