/*
 * Joins the server's notifications with this device's reminders into one list and marks them as
 * read. The two sources load separately while the screen has focus, and marks made here are laid
 * over both results on each render. Marking first waits for the requests to succeed, then records
 * the marks, then corrects the unread counts.
 */
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { api } from '@/data/api';
import {
  getLocalReminderNotifications,
  markAllLocalReminderNotificationsRead,
  markLocalReminderNotificationRead,
  refreshLocalUnreadCount,
  setServerUnreadCount,
  subtractServerUnread,
} from '@/data/badges';
import type { Id, IsoTime } from '@/data/records';
import { createState } from '@/data/state';
import { now } from '@/platform/clock';
import { useLoad } from '@/ui/hooks/useLoad';
import { useStore } from '@/ui/hooks/useStore';
import { showOnAppIcon } from '../app-icon-badge';
import { readNewest, showUnread } from '../newest';
import type { ListedNotification } from './category';
import { isUnread } from './filters';

async function readServerNotifications(): Promise<ListedNotification[]> {
  const newest = await readNewest();
  // The same answer also updates the badges, so they agree with the list just loaded.
  showUnread(newest);
  return newest.items ?? [];
}

/** The server's notifications and this device's reminders, newest first. */
export function useNotifications() {
  const when = useIsFocused();
  const server = useLoad(readServerNotifications, { when, keepsUp: true });
  // Read separately, as these are available without a connection too.
  const reminders = useLoad<ListedNotification[]>(getLocalReminderNotifications, { when, keepsUp: true });
  const [isRefreshing, setIsRefreshing] = useState(false);
  // What was marked as read here. Kept apart from the lists, so that an older answer can't undo it.
  const [marks] = useState(() => createState<Record<Id, IsoTime>>({}));
  const readAt = useStore(marks);
  // Spreading makes a new array, so sorting leaves both loaded lists untouched. Only unread items
  // take a mark from here; a `readAt` that came with the item stays.
  const items = [...(server.data ?? []), ...(reminders.data ?? [])]
    .sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt))
    .map((item) => (isUnread(item) ? { ...item, readAt: readAt[item._id] } : item));

  const showAsRead = (read: ListedNotification[]) => {
    const time = new Date(now()).toISOString();
    marks.set(Object.fromEntries(read.map(({ _id }) => [_id, time])));
  };

  // `isLoading` is true only while there is nothing to show: reminders alone end it, and
  // refreshing a list that was loaded but empty doesn't bring it back.
  return {
    items,
    error: server.error,
    isLoading: server.isLoading && items.length === 0 && !(isRefreshing && server.data),
    isRefreshing,
    async refresh() {
      setIsRefreshing(true);
      await Promise.all([server.reload(), reminders.reload()]);
      setIsRefreshing(false);
    },
    /** Fails when any of them stays unread. */
    async markRead(group: ListedNotification[]) {
      // If one request fails, the lines after the wait don't run: nothing in the group is marked
      // here and no count changes, even for those that succeeded.
      const unread = group.filter(isUnread);
      await Promise.all(
        unread.map(({ _id, localReminder }) =>
          localReminder ? markLocalReminderNotificationRead(_id) : api.markNotificationRead(_id),
        ),
      );
      // A second tap may have marked them meanwhile.
      const newlyRead = unread.filter(({ _id }) => !marks.get()[_id]);
      // `newlyRead` is worked out before this call, as afterwards each of them has a mark and none
      // would be left to subtract.
      showAsRead(newlyRead);
      // Reminders aren't part of the server's count; they are counted again on the device instead.
      subtractServerUnread(newlyRead.filter(({ localReminder }) => !localReminder));
      if (newlyRead.some(({ localReminder }) => localReminder)) void refreshLocalUnreadCount();
    },
    async markAllRead() {
      // Both must succeed before anything is shown as read or a count is set to zero.
      await Promise.all([api.markAllNotificationsRead(), markAllLocalReminderNotificationsRead()]);
      showAsRead(items.filter(isUnread));
      setServerUnreadCount(0);
      void refreshLocalUnreadCount();
      void showOnAppIcon(0);
    },
  };
}
