import type { AlarmService, HeldAlarm } from '@/platform/alerts/alarm-service';
import { loadAlarms } from '@/platform/alerts/alarms';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { createListeners } from '../listeners';
import type { Id } from '../records';
import { isSameOccurrence } from './occurrences';
import { forgetReminderSnooze, getReminderSnooze } from './snoozes';

/** Marks the app's own alarms among all that the device has. */
export const ALARM_ID_PREFIX = 'reminder-alarm:';

/**
 * Gets the reminder whose alerts have ended, or null for all. With a time, only what was due then is over: a
 * reminder that repeats has other alerts.
 */
type EndListener = (reminderId: string | null, dueAt?: number) => void;
const listeners = createListeners<EndListener>();

/**
 * Tells when a reminder was completed, moved or cancelled, or its user has gone. Returns a function that
 * unsubscribes.
 */
export const subscribeReminderEnds = listeners.add;

const announceEnd: EndListener = (reminderId, dueAt) => {
  listeners.tell(reminderId, dueAt);
};

const isAbout =
  (dueAt: number | undefined) =>
  ({ data }: HeldAlarm): boolean =>
    dueAt === undefined || isSameOccurrence(Number(data.occurrenceAt), dueAt);

type Find = (alarms: AlarmService) => Promise<HeldAlarm[]>;
const scheduled: Find = (alarms) => alarms.getScheduled();

async function alarmsOf(reminderId: Id, find: Find): Promise<HeldAlarm[]> {
  const alarms = await loadAlarms();
  const held = alarms ? await find(alarms) : [];
  return held.filter(({ id }) => id.startsWith(`${ALARM_ID_PREFIX}${reminderId}:`));
}

async function notificationsOf(reminderId: Id): Promise<HeldAlarm[]> {
  const held = (await (await getNotificationsModule())?.getScheduled()) ?? [];
  return held.filter(({ data }) => String(data.reminderId) === String(reminderId));
}

async function cancelAlarmScreens(reminderId: Id, find: Find, dueAt?: number): Promise<void> {
  try {
    const own = (await alarmsOf(reminderId, find)).filter(isAbout(dueAt));
    const alarms = await loadAlarms();
    await Promise.all(own.map(({ id }) => alarms?.cancel(id)));
  } catch (error) {
    console.warn('Tam ekran alarm iptal edilemedi:', (error as Error)?.message);
  }
}

/** Ends the sound of an alarm that the user has answered in the app. */
export const silenceAlarm = (reminderId: Id, dueAt?: number): Promise<void> =>
  cancelAlarmScreens(reminderId, (alarms) => alarms.getShown(), dueAt);

/** Takes back all that this device was to show for a reminder, or for what was due at that time. */
export async function cancelReminderNotifications(reminderId: Id, dueAt?: number): Promise<void> {
  const notifications = await getNotificationsModule();
  const own = (await notificationsOf(reminderId)).filter(isAbout(dueAt));
  await Promise.all(own.map(({ id }) => notifications?.cancel(id)));
  await cancelAlarmScreens(reminderId, scheduled, dueAt);
}

/** What was put off is forgotten, unless one of the alerts that are left comes from there. */
async function endSnooze(reminderId: Id): Promise<void> {
  const end = Date.parse((await getReminderSnooze(reminderId)) ?? '');
  const left = await Promise.all([notificationsOf(reminderId), alarmsOf(reminderId, scheduled)]).catch(
    () => [],
  );
  const isAwaited = left.flat().some(({ data }) => Number(data.triggerAt) === end);
  if (!isAwaited) await forgetReminderSnooze(reminderId);
}

/** What was due is done, moved or cancelled: this device keeps quiet about it. */
export async function endReminderAlerts(reminderId: Id, dueAt?: number): Promise<void> {
  announceEnd(String(reminderId), dueAt);
  await Promise.allSettled([cancelReminderNotifications(reminderId, dueAt), silenceAlarm(reminderId, dueAt)]);
  await endSnooze(reminderId).catch(() => undefined);
}

/** At the end of a session. The stored times stay: they mean nothing to the next user. */
export async function endAllReminderAlerts(): Promise<void> {
  announceEnd(null);
  const [notifications, alarms] = await Promise.all([getNotificationsModule(), loadAlarms()]);
  const held = await Promise.all([alarms?.getScheduled(), alarms?.getShown()]).catch(() => []);
  const own = held.flatMap((list) => list ?? []);
  await Promise.allSettled([notifications?.cancelAll(), ...own.map(({ id }) => alarms?.cancel(id))]);
}
