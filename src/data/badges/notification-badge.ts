import { createListeners } from '../listeners';
import { currentSession } from '../session';
import { getLocalReminderNotifications } from './local-reminder-notifications';

let server = 0;
let local = 0;
let published = { total: 0, local: 0 };
const listeners = createListeners();

/** Unread notifications: those of the server and this device's reminders together. */
export const getNotificationBadge = (): number => published.total;
export const getReminderBadge = (): number => published.local;

export const subscribeNotificationBadge = listeners.add;

function publish(): void {
  const total = server + local;
  if (published.total === total && published.local === local) return;
  published = { total, local };
  listeners.emit();
}

export function setServerUnreadCount(count: unknown): void {
  server = Math.max(0, Number(count) || 0);
  publish();
}

/**
 * Subtracts what the user has just read. Counting the unread ones among the loaded notifications would be
 * wrong: the server may have more.
 */
export const subtractServerUnread = (count: number): void => setServerUnreadCount(server - count);

export async function refreshLocalUnreadCount(): Promise<void> {
  const session = currentSession();
  const entries = await getLocalReminderNotifications();
  if (session.hasEnded) return;
  local = entries.filter(({ readAt }) => !readAt).length;
  publish();
}

export function resetNotificationBadge(): void {
  server = 0;
  local = 0;
  publish();
}
