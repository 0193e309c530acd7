import { loadAlarms } from '@/platform/alerts/alarms';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { createListeners } from '../listeners';
import type { Id } from '../records';
import { changeAlerts } from './alert-turns';
import { type HeldAlert, heldAlarms, heldAlerts, heldNotifications } from './held-alerts';
import { isSameOccurrence } from './occurrences';
import { forgetReminderSnooze, getReminderSnooze } from './snoozes';

/** Gets the reminder whose alerts have ended, or null for all. `dueAt` limits this to one occurrence. */
type EndListener = (reminderId: string | null, dueAt?: number) => void;
const listeners = createListeners<EndListener>();

/**
 * Notifies when a reminder was completed, moved or cancelled, or its user has signed out. Returns a function
 * that unsubscribes.
 */
export const subscribeReminderEnds = listeners.add;

const isDueAt = ({ data }: Pick<HeldAlert, 'data'>, dueAt: number | undefined): boolean =>
  dueAt === undefined || isSameOccurrence(Number(data.occurrenceAt), dueAt);

const isAbout = ({ data }: Pick<HeldAlert, 'data'>, reminderId: Id): boolean =>
  String(data.reminderId) === String(reminderId);

/** Removes the alerts from the phone's list that the user has answered in the app. An alarm falls silent. */
export async function removeShownAlerts(reminderId: Id, dueAt?: number): Promise<void> {
  const isMeant = (alert: Pick<HeldAlert, 'data'>) => isAbout(alert, reminderId) && isDueAt(alert, dueAt);
  getNotificationsModule()
    .then((notifications) => notifications?.removeShown(isMeant))
    .catch(() => undefined);
  try {
    const alarms = await loadAlarms();
    const shown = (await alarms?.getShown()) ?? [];
    await Promise.all(shown.filter(isMeant).map(({ id }) => alarms?.cancel(id)));
  } catch (error) {
    warnOfAlarm(error);
  }
}

const warnOfAlarm = (error: unknown) =>
  console.warn('Tam ekran alarm iptal edilemedi:', (error as Error)?.message);

/** Cancels the scheduled alerts of a reminder, or only those of the occurrence that is due at `dueAt`. */
async function cancelComing(reminderId: Id, dueAt?: number): Promise<void> {
  const cancel = async (held: HeldAlert[]) => {
    const own = held.filter((alert) => isAbout(alert, reminderId) && isDueAt(alert, dueAt));
    await Promise.all(own.map((alert) => alert.cancel()));
  };
  await Promise.allSettled([heldNotifications().then(cancel), heldAlarms().then(cancel).catch(warnOfAlarm)]);
}

/** Forgets the reminder's snooze, unless an alert for its end is still scheduled. */
async function endSnooze(reminderId: Id): Promise<void> {
  const end = Date.parse((await getReminderSnooze(reminderId)) ?? '');
  const left = await heldAlerts().catch(() => []);
  const isAwaited = left.some((alert) => isAbout(alert, reminderId) && alert.at === end);
  if (!isAwaited) await forgetReminderSnooze(reminderId);
}

/** Ends a reminder's alerts on this device, or only those of the occurrence that was due at `dueAt`. */
export async function endReminderAlerts(reminderId: Id, dueAt?: number): Promise<void> {
  announceEnd(String(reminderId), dueAt);
  await Promise.all([
    removeShownAlerts(reminderId, dueAt),
    changeAlerts(async () => {
      await cancelComing(reminderId, dueAt);
      await endSnooze(reminderId).catch(() => undefined);
    }),
  ]);
}

const announceEnd: EndListener = (reminderId, dueAt) => {
  listeners.emit(reminderId, dueAt);
};

/** At the end of a session. Stored snoozes and dismissals stay: they mean nothing to the next user. */
export async function endAllReminderAlerts(): Promise<void> {
  announceEnd(null);
  await changeAlerts(async () => {
    const [notifications, alarms] = await Promise.all([getNotificationsModule(), loadAlarms()]);
    const held = await Promise.all([alarms?.getScheduled(), alarms?.getShown()]).catch(() => []);
    const own = held.flatMap((list) => list ?? []);
    await Promise.allSettled([notifications?.cancelAll(), ...own.map(({ id }) => alarms?.cancel(id))]);
  });
}
