import { api, type Notification } from '../api';
import { subtractServerUnread } from './notification-badge';

/** Marks those of the server's newest notifications as read for which `isMeant` holds. */
export async function markServerRead(isMeant: (item: Notification) => boolean): Promise<void> {
  const { items } = await api.getNotifications(undefined, { optional: true });
  const unread = items.filter((item) => !item.readAt && isMeant(item));
  await Promise.all(unread.map(({ _id }) => api.markNotificationRead(_id)));
  subtractServerUnread(unread);
}
