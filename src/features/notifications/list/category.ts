/*
 * Sorts a notification into one of eight categories. The tests run from reminder over message and
 * invitation to the kind of record, and the first match wins: a `comment_created` on a task is a
 * message, not a task.
 */
import type { Notification } from '@/data/api';
import { MESSAGE_TYPES } from '../message-types';

/** A notification from the server, or a reminder that came due on this device. */
export type ListedNotification = Notification & { localReminder?: true; url?: string };

export type NotificationCategory =
  'reminder' | 'message' | 'invitation' | 'task' | 'checklist' | 'project' | 'note' | 'other';

/**
 * A Map finds nothing for inherited names such as `constructor`, where a plain object would.
 */
const OF_RESOURCE = new Map<string | undefined, NotificationCategory>([
  ['task', 'task'],
  ['subtask', 'task'],
  ['checklist', 'checklist'],
  ['checklistItem', 'checklist'],
  ['project', 'project'],
  ['note', 'note'],
]);

export function notificationCategory(item: ListedNotification): NotificationCategory {
  const { type, localReminder, data, url, resourceType } = item;
  if (localReminder || type === 'reminder') return 'reminder';
  if (MESSAGE_TYPES.includes(type) || String(data?.url || url || '').includes('/chat/')) return 'message';
  if (/invitation|friend|^team_added$/.test(type)) return 'invitation';
  return OF_RESOURCE.get(resourceType) ?? 'other';
}
