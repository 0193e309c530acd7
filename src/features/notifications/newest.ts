import { api } from '@/data/api';
import { refreshLocalUnreadCount, setServerUnreadCount } from '@/data/badges';
import { takeInUnreadCounts } from '@/data/conversations';
import { showOnAppIcon } from './app-icon-badge';
import { removeReadPushes } from './read-pushes';

type Newest = Awaited<ReturnType<typeof api.getNotifications>>;

/** How many the server sends at most. */
export const MOST_NEWEST = 50;

/** The page shows these, and the unread reminders are counted among them. */
export const readNewest = (): Promise<Newest> => api.getNotifications(MOST_NEWEST, { optional: true });

/** Shows on all badges, on chat marks and in the phone's list how much is unread. */
export function showUnread({ items, unreadCount, unreadCounts }: Newest): void {
  setServerUnreadCount(unreadCount, items);
  void refreshLocalUnreadCount();
  void showOnAppIcon(unreadCount);
  void removeReadPushes(items);
  if (unreadCounts) void takeInUnreadCounts(unreadCounts);
}
