import type { Reminder } from '@/data/api';
import { getReminderSnoozes, type HeldAlert, heldAlerts, type ReminderSnoozes } from '@/data/reminders';
import { hasPushDevice } from '@/data/sign-in/push-device';
import type { NotificationService } from '@/platform/alerts/notification-service';
import { isOpenAt } from './alert-times';
import { ensureAlarmChannel, reminderChannel } from './channels';
import { comingAlerts, isPushed, putOffAlert } from './coming-alerts';
import { askToRingOnTime } from './exact-alarms';
import { alertId } from './reminder-alert';
import { type Alert, scheduleAlert } from './ring';

/** Only the nearest alerts are set: a phone takes 500 from one app, and snoozes and tests need room too. */
const MOST_ALERTS = 400;

export type KnownReminders = {
  listed: Reminder[];
  /** Those for which this device rings. If others have set a reminder, the server notifies the user. */
  own: Reminder[];
  /** Whether `listed` contains all active reminders, so that any other one is over. */
  isWhole: boolean;
};

const idOf = ({ data, at }: HeldAlert): string => alertId(data.reminderId, at);

/**
 * Cancels and sets alerts until they match the reminders. Doesn't ask for permission to notify, but once per device for
 * the right to ring on time: what was set elsewhere would come up to an hour late too.
 */
export async function setAlerts(
  notifications: NotificationService,
  known: KnownReminders,
  isCurrent: () => boolean,
): Promise<void> {
  const snoozes = await getReminderSnoozes();
  const held = await heldAlerts();
  const coming = await alertsOf(known.own, snoozes);
  const wanted = new Map<string, HeldAlert | Alert>(coming.map((alert) => [alert.id, alert]));
  for (const alert of held) {
    const id = idOf(alert);
    if (isSame(alert, wanted.get(id)) || isLeftAlone(alert, known, snoozes)) wanted.set(id, alert);
  }
  const nearest = [...wanted.values()].sort((a, b) => a.at - b.at).slice(0, MOST_ALERTS);
  const missing = nearest.flatMap((alert) => ('cancel' in alert ? [] : [alert]));
  const outdated = held.filter((alert) => !nearest.includes(alert));
  const formerOf = ({ id }: Alert) => outdated.filter((alert) => idOf(alert) === id);
  const replaced = new Set(missing.flatMap(formerOf));

  for (const alert of outdated) {
    if (!isCurrent()) return;
    if (!replaced.has(alert)) await alert.cancel();
  }
  if (nearest.length === 0 || !(await notifications.isPermitted())) return;
  if (missing.length > 0) await notifications.setChannel(reminderChannel());
  if (missing.some(({ isAlarm }) => isAlarm)) await ensureAlarmChannel(notifications);
  for (const alert of missing) {
    if (!isCurrent()) return;
    await scheduleAlert(notifications, alert, formerOf(alert));
  }
  void askToRingOnTime(notifications);
}

/** The alerts for which the server sends no push to this device. */
async function alertsOf(reminders: Reminder[], snoozes: ReminderSnoozes): Promise<Alert[]> {
  const hasPush = await hasPushDevice();
  return reminders.flatMap((reminder) => [
    ...comingAlerts(reminder).filter((alert) => !hasPush || !isPushed(alert)),
    ...putOffAlert(reminder, snoozes[reminder._id]),
  ]);
}

/** Whether both alerts say the same. Their numbers may differ in type: alarms return them as text. */
const isSame = ({ title, body, data }: HeldAlert, alert: HeldAlert | Alert | undefined): boolean =>
  title === alert?.title &&
  body === alert.body &&
  data.alertType === alert.data.alertType &&
  data.listedBy === alert.data.listedBy &&
  Number(data.occurrenceAt) === Number(alert.data.occurrenceAt);

/**
 * Whether an alert stays though `alertsOf` doesn't return it: it ends the snooze of a colleague's reminder,
 * or its reminder isn't listed but may still be active.
 */
function isLeftAlone(
  { at, data }: HeldAlert,
  { listed, isWhole }: KnownReminders,
  snoozes: ReminderSnoozes,
): boolean {
  const reminder = listed.find(({ _id }) => String(_id) === data.reminderId);
  if (!reminder) return !isWhole;
  return at === Date.parse(snoozes[reminder._id] ?? '') && isOpenAt(reminder, Number(data.occurrenceAt));
}
