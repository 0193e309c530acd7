import { api, type Notification } from '../api';
import { createListeners } from '../listeners';
import { subtractServerUnread } from './notification-badge';

const listeners = createListeners();

/** Notifies when `markServerRead` has marked any. Returns a function that unsubscribes. */
export const subscribeServerRead = listeners.add;

/** Marks those of the server's newest notifications as read for which `isMeant` holds. */
export async function markServerRead(isMeant: (item: Notification) => boolean): Promise<void> {
  const { items } = await api.getNotifications(undefined, { optional: true });
  const unread = items.filter((item) => !item.readAt && isMeant(item));
  await Promise.all(unread.map(({ _id }) => api.markNotificationRead(_id)));
  subtractServerUnread(unread);
  if (unread.length > 0) listeners.emit();
}
