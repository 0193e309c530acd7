/*
 * Holds the list's filters as data, each with a key, two icons and a test on one item. Most tests
 * rest on the item's category, but assignments also look at the type itself, so filters and
 * categories don't map one to one.
 */
import type { IconName } from '@/ui/icons';
import { type ListedNotification, notificationCategory } from './category';

export type NotificationFilter = {
  key: 'all' | 'unread' | 'assignments' | 'updates' | 'messages' | 'reminders';
  icon: IconName;
  activeIcon: IconName;
  match: (item: ListedNotification) => boolean;
};

const CONTENT = ['task', 'project', 'note', 'checklist'];

const isAssignment = (item: ListedNotification) =>
  /assigned|shared/.test(item.type) || notificationCategory(item) === 'invitation';

/**
 * A missing, null or empty `readAt` all count as unread.
 */
export const isUnread = ({ readAt }: ListedNotification): boolean => !readAt;

export const NOTIFICATION_FILTERS: readonly NotificationFilter[] = [
  { key: 'all', icon: 'notifications-outline', activeIcon: 'notifications', match: () => true },
  { key: 'unread', icon: 'radio-button-on-outline', activeIcon: 'radio-button-on', match: isUnread },
  { key: 'assignments', icon: 'person-add-outline', activeIcon: 'person-add', match: isAssignment },
  {
    key: 'updates',
    icon: 'sync-outline',
    activeIcon: 'sync',
    // Without the second test, a `task_shared_with_you` would be listed twice, as its category is
    // still `task`.
    match: (item) => CONTENT.includes(notificationCategory(item)) && !isAssignment(item),
  },
  {
    key: 'messages',
    icon: 'chatbubbles-outline',
    activeIcon: 'chatbubbles',
    match: (item) => notificationCategory(item) === 'message',
  },
  {
    key: 'reminders',
    icon: 'alarm-outline',
    activeIcon: 'alarm',
    match: (item) => notificationCategory(item) === 'reminder',
  },
];
