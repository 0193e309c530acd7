import { api } from '../api';
import type { Id } from '../records';
import { markLocalNotificationsOfReminderRead } from './local-reminder-notifications';
import { refreshLocalUnreadCount, subtractServerUnread } from './notification-badge';

/** For a reminder that is done. This device lists the first time that it was due, the server the later ones. */
export async function markReminderRead(reminderId: Id): Promise<void> {
  await markLocalNotificationsOfReminderRead(reminderId);
  await refreshLocalUnreadCount();
  const { items } = await api.getNotifications(undefined, { optional: true });
  const unread = items.filter(
    ({ type, readAt, data }) =>
      type === 'reminder' && !readAt && String(data?.reminderId) === String(reminderId),
  );
  await Promise.all(unread.map(({ _id }) => api.markNotificationRead(_id)));
  subtractServerUnread(unread);
}
