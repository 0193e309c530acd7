import type { Id } from '../records';
import { markLocalNotificationsOfReminderRead } from './local-reminder-notifications';
import { refreshLocalUnreadCount } from './notification-badge';
import { markServerRead } from './server-read';

/**
 * For a reminder that the user has answered. This device lists the first time that it was due, the server the later
 * ones.
 */
export async function markReminderRead(reminderId: Id): Promise<void> {
  await markLocalNotificationsOfReminderRead(reminderId);
  await refreshLocalUnreadCount();
  await markServerRead(
    ({ type, data }) => type === 'reminder' && String(data?.reminderId) === String(reminderId),
  );
}
