import { api } from '@/data/api';
import { refreshLocalUnreadCount, setServerUnreadCount } from '@/data/badges';
import { showOnAppIcon } from './app-icon-badge';

type Newest = Awaited<ReturnType<typeof api.getNotifications>>;

/** The page shows these, and the unread reminders are counted among them. */
export const readNewest = (): Promise<Newest> => api.getNotifications(50, { optional: true });

/** Shows on all badges how many notifications are unread. */
export function showUnread({ items, unreadCount }: Newest): void {
  setServerUnreadCount(unreadCount, items);
  void refreshLocalUnreadCount();
  void showOnAppIcon(unreadCount);
}
