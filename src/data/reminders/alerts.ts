import type { AlarmService } from '@/platform/alerts/alarm-service';
import { loadAlarms } from '@/platform/alerts/alarms';
import { loadNotifications } from '@/platform/alerts/notifications';
import type { Id } from '../records';
import { forgetReminderSnooze } from './snoozes';

/** Marks the app's own alarms among all that the device has. */
export const ALARM_ID_PREFIX = 'reminder-alarm:';

/** Gets the reminder whose alerts have ended, or null for all. */
type EndListener = (reminderId: string | null) => void;
const listeners = new Set<EndListener>();

/**
 * Tells when a reminder was completed, moved or cancelled, or its user has gone. Returns a function that
 * unsubscribes.
 */
export function subscribeReminderEnds(listener: EndListener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const announceEnd = (reminderId: string | null) => {
  for (const listener of [...listeners]) listener(reminderId);
};

async function cancelAlarms(
  reminderId: Id,
  find: (alarms: AlarmService) => Promise<string[]>,
): Promise<void> {
  try {
    const alarms = await loadAlarms();
    if (!alarms) return;
    const isOwn = (id: string) => id.startsWith(`${ALARM_ID_PREFIX}${reminderId}:`);
    await Promise.all((await find(alarms)).filter(isOwn).map((id) => alarms.cancel(id)));
  } catch (error) {
    console.warn('Tam ekran alarm iptal edilemedi:', (error as Error)?.message);
  }
}

/** Ends the sound of an alarm that the user has answered in the app. */
export const silenceAlarm = (reminderId: Id): Promise<void> =>
  cancelAlarms(reminderId, (alarms) => alarms.getShownIds());

/** Takes back all that this device was to show for a reminder. */
export async function cancelReminderNotifications(reminderId: Id): Promise<void> {
  const notifications = await loadNotifications();
  const scheduled = (await notifications?.getScheduled()) ?? [];
  const own = scheduled.filter(({ data }) => String(data.reminderId) === String(reminderId));
  await Promise.all(own.map(({ id }) => notifications?.cancel(id)));
  await cancelAlarms(reminderId, (alarms) => alarms.getScheduledIds());
}

/** What was due is done, moved or cancelled: this device keeps quiet about it. */
export async function endReminderAlerts(reminderId: Id): Promise<void> {
  announceEnd(String(reminderId));
  await Promise.allSettled([
    cancelReminderNotifications(reminderId),
    silenceAlarm(reminderId),
    forgetReminderSnooze(reminderId),
  ]);
}

/** At the end of a session. The stored times stay: they mean nothing to the next user. */
export async function endAllReminderAlerts(): Promise<void> {
  announceEnd(null);
  const [notifications, alarms] = await Promise.all([loadNotifications(), loadAlarms()]);
  const ids = await Promise.all([alarms?.getScheduledIds(), alarms?.getShownIds()]).catch(() => []);
  const own = ids.flatMap((list) => list ?? []);
  await Promise.allSettled([notifications?.cancelAll(), ...own.map((id) => alarms?.cancel(id))]);
}
