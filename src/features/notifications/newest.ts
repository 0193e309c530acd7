import { api } from '@/data/api';
import { refreshLocalUnreadCount, setServerUnreadCount } from '@/data/badges';
import { takeInUnreadCounts } from '@/data/conversations';
import { showOnAppIcon } from './app-icon-badge';

type Newest = Awaited<ReturnType<typeof api.getNotifications>>;

/** How many the server sends at most. */
export const MOST_NEWEST = 50;

/** The page shows these, and the unread reminders are counted among them. */
export const readNewest = (): Promise<Newest> => api.getNotifications(MOST_NEWEST, { optional: true });

/** Shows on all badges and chat marks how much is unread. */
export function showUnread({ items, unreadCount, unreadCounts }: Newest): void {
  setServerUnreadCount(unreadCount, items);
  void refreshLocalUnreadCount();
  void showOnAppIcon(unreadCount);
  if (unreadCounts) void takeInUnreadCounts(unreadCounts);
}
