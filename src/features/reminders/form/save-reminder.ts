import { api, type Reminder } from '@/data/api';
import { endReminderAlerts } from '@/data/reminders';
import { invalidateReminders, peekCachedReminders } from '@/data/resource-caches';
import { now } from '@/platform/clock';
import { scheduleReminderNotification } from '../alerts';
import type { ReminderSavePayload } from './form-values';

/** A new reminder that was sent. Until there is an answer, it may or may not exist. */
export type Attempt = { id: string; payload: ReminderSavePayload };

/**
 * Makes an id for each save. The same content, sent again after a lost answer, gets the same id, also if an earlier
 * run made the `last` attempt.
 */
export function createOperationIds(last?: Attempt) {
  let { id, content } = { id: last?.id ?? '', content: JSON.stringify(last?.payload) };
  return (payload: ReminderSavePayload): string => {
    if (JSON.stringify(payload) !== content) {
      content = JSON.stringify(payload);
      id = `mobile-${now()}-${Math.random().toString(36).slice(2)}`;
    }
    return id;
  };
}

const isMoved = (before: Partial<Reminder>, after: Reminder) =>
  JSON.stringify([before.timing?.absolute, before.timing?.sourceRelative, before.recurrence]) !==
  JSON.stringify([after.timing?.absolute, after.timing?.sourceRelative, after.recurrence]);

/** Whether the reminders that were read last have it. */
export const hasArrived = ({ payload }: Attempt): boolean =>
  !!peekCachedReminders({ limit: 100 })?.items.some(
    (each) =>
      each.title === payload.title &&
      (each.description ?? '') === (payload.description ?? '') &&
      each.source?.id === payload.source?.id &&
      // With a source, the server takes its workspace.
      (payload.source !== undefined || each.workspaceId === payload.workspaceId) &&
      (each.source?.itemId ?? '') === (payload.source?.itemId ?? '') &&
      each.alerts?.type === payload.alerts?.type &&
      !isMoved(payload, each),
  );

/** Saves a new reminder, or changes `edited`. Returns it with the number of alerts set on this device. */
export async function saveReminder(
  payload: ReminderSavePayload,
  clientOperationId: string,
  edited?: Partial<Reminder>,
): Promise<{ reminder: Reminder; scheduled: number }> {
  const body = { ...payload, clientOperationId };
  const answer = edited?._id ? await api.updateReminder(edited._id, body) : await api.createReminder(body);
  const reminder = { ...payload, ...answer };
  // Alerts and snoozes of the old time have nothing to do with the new one.
  if (edited && isMoved(edited, reminder)) await endReminderAlerts(reminder._id);
  const scheduled = await scheduleReminderNotification(reminder).catch((error) => {
    console.warn('Yerel hatırlatıcı planlanamadı:', error?.message);
    return 0;
  });
  invalidateReminders(payload.workspaceId);
  return { reminder, scheduled };
}
