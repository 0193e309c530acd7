import type { Notification } from '../api';
import { createListeners } from '../listeners';
import { currentSession } from '../session';
import { getLocalReminderNotifications } from './local-reminder-notifications';

type Unread = { total: number; reminders: number };

const NONE: Unread = { total: 0, reminders: 0 };

let server = NONE;
let local = 0;
let published = NONE;
const listeners = createListeners();

/** Unread notifications: those of the server and this device's reminders together. */
export const getNotificationBadge = (): number => published.total;
/** Those of them that are reminders. */
export const getReminderBadge = (): number => published.reminders;

export const subscribeNotificationBadge = listeners.add;

function publish(): void {
  const next = { total: server.total + local, reminders: server.reminders + local };
  if (published.total === next.total && published.reminders === next.reminders) return;
  published = next;
  listeners.emit();
}

const remindersIn = (items: Notification[]): number => items.filter(({ type }) => type === 'reminder').length;

/** `newest` are the latest notifications. Only among these are reminders counted. */
export function setServerUnreadCount(count: unknown, newest: Notification[] = []): void {
  const reminders = remindersIn(newest.filter(({ readAt }) => !readAt));
  server = { total: Math.max(0, Number(count) || 0), reminders };
  publish();
}

/**
 * Subtracts what the user has just read. Counting the unread ones among the loaded notifications would be
 * wrong: the server may have more.
 */
export function subtractServerUnread(read: Notification[]): void {
  server = {
    total: Math.max(0, server.total - read.length),
    reminders: Math.max(0, server.reminders - remindersIn(read)),
  };
  publish();
}

export async function refreshLocalUnreadCount(): Promise<void> {
  const session = currentSession();
  const entries = await getLocalReminderNotifications();
  if (session.hasEnded) return;
  local = entries.filter(({ readAt }) => !readAt).length;
  publish();
}

export function resetNotificationBadge(): void {
  server = NONE;
  local = 0;
  publish();
}
