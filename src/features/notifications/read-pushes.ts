import type { Notification } from '@/data/api';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';

/**
 * Removes the pushes from the phone's list that have been read since they came. None names its notification, so their
 * words are compared. `newest` must have the newest first: the same words may have come again.
 */
export async function removeReadPushes(newest: Notification[]): Promise<void> {
  const isRead = ({ title, body, at = 0 }: DeviceNotification) => {
    const told = newest.find((item) => item.title === title && item.body === body);
    return Date.parse(told?.readAt ?? '') > at;
  };
  try {
    await (await getNotificationsModule())?.removeShown((shown, isPush) => isPush && isRead(shown));
  } catch (error) {
    console.warn('Read notifications could not be removed:', (error as Error)?.message);
  }
}
