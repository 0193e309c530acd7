import { api, type Reminder } from '@/data/api';
import { endReminderAlerts } from '@/data/reminders';
import { invalidateReminders } from '@/data/resource-caches';
import { now } from '@/platform/clock';
import { scheduleReminderNotification } from '../alerts';
import type { ReminderSavePayload } from './form-values';

/** Makes an id for each save. The same content, sent again after a lost answer, gets the same id. */
export function createOperationIds() {
  let last = { content: '', id: '' };
  return (payload: ReminderSavePayload): string => {
    const content = JSON.stringify(payload);
    if (content !== last.content) {
      last = { content, id: `mobile-${now()}-${Math.random().toString(36).slice(2)}` };
    }
    return last.id;
  };
}

const isMoved = (before: Partial<Reminder>, after: Reminder) =>
  JSON.stringify([before.timing?.absolute, before.timing?.sourceRelative, before.recurrence]) !==
  JSON.stringify([after.timing?.absolute, after.timing?.sourceRelative, after.recurrence]);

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
