import type { Reminder } from '@/data/api';
import { getReminderSnoozes, type HeldAlert, heldAlerts, type ReminderSnoozes } from '@/data/reminders';
import { hasPushDevice } from '@/data/sign-in/push-device';
import type { NotificationService } from '@/platform/alerts/notification-service';
import { isOpenAt } from './alert-times';
import { ensureAlarmChannel, reminderChannel } from './channels';
import { comingAlerts, isPushed, putOffAlert } from './coming-alerts';
import { alertId } from './reminder-alert';
import { type Alert, scheduleAlert } from './ring';

/** A phone refuses an app's 501st; what is put off and tested needs room too. */
const MOST_ALERTS = 400;

export type KnownReminders = {
  listed: Reminder[];
  /** Those of them that this device rings for: the server tells people of what others have set. */
  own: Reminder[];
  /** Whether a reminder that isn't listed is over. */
  isWhole: boolean;
};

/** Ends and sets alerts until this device holds those of the reminders. It asks for no permission. */
export async function setAlerts(
  notifications: NotificationService,
  { listed, own, isWhole }: KnownReminders,
  isCurrent: () => boolean,
): Promise<void> {
  const snoozes = await getReminderSnoozes();
  const missing = new Map((await alertsOf(own, snoozes)).map((alert) => [alert.id, alert]));
  const reminders = new Map(listed.map((reminder) => [String(reminder._id), reminder]));

  /** What was put off here may be a colleague's reminder, and is the only alert of it. */
  const isLeftAlone = ({ data }: HeldAlert): boolean => {
    const reminder = reminders.get(String(data.reminderId));
    if (!reminder) return !isWhole;
    const isPutOff = Number(data.triggerAt) === Date.parse(snoozes[reminder._id] ?? '');
    return isPutOff && isOpenAt(reminder, Number(data.occurrenceAt));
  };

  for (const held of await heldAlerts()) {
    if (!isCurrent()) return;
    const id = alertId(held.data.reminderId, held.data.triggerAt);
    if (isSame(held, missing.get(id)) || isLeftAlone(held)) missing.delete(id);
    else await held.cancel();
  }
  if (missing.size === 0 || !(await notifications.isPermitted())) return;
  const alerts = [...missing.values()];
  await notifications.setChannel(reminderChannel());
  if (alerts.some(({ isAlarm }) => isAlarm)) await ensureAlarmChannel(notifications);
  for (const alert of alerts) {
    if (!isCurrent()) return;
    await scheduleAlert(notifications, alert);
  }
}

/** The nearest of those that the server doesn't tell this device. */
async function alertsOf(reminders: Reminder[], snoozes: ReminderSnoozes): Promise<Alert[]> {
  const hasPush = await hasPushDevice();
  const alerts = reminders.flatMap((reminder) => [
    ...comingAlerts(reminder).filter((alert) => !hasPush || !isPushed(reminder, alert)),
    ...putOffAlert(reminder, snoozes[reminder._id]),
  ]);
  return alerts.sort((a, b) => a.at - b.at).slice(0, MOST_ALERTS);
}

const isSame = ({ title, body, data }: HeldAlert, alert: Alert | undefined): boolean =>
  title === alert?.title && body === alert.body && data.alertType === alert.data.alertType;
