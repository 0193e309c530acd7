import type { DeviceNotification } from '@/platform/notification-service';
import { loadNotifications } from '@/platform/notifications';
import { markInitialNotificationResponseChecked } from '@/shell/pending-route';
import { notificationRoute } from '../routing';

/** Opens what the user taps, the notification that started the app first. Returns a function that ends it. */
export function watchTappedNotifications(open: (route: string) => void): () => void {
  let isOver = false;
  let stopListening = () => {};
  let handledId = '';

  // The tap that started the app may be reported twice.
  const handle = (notification: DeviceNotification | null) => {
    if (isOver || !notification?.id || notification.id === handledId) return;
    handledId = notification.id;
    open(notificationRoute(notification.data) ?? '/notifications');
  };

  const start = async () => {
    const notifications = await loadNotifications();
    if (!notifications || isOver) return;
    stopListening = notifications.onTapped(handle);
    handle(await notifications.getLastTapped());
    await notifications.forgetLastTapped().catch(() => undefined);
  };

  start()
    .catch((error) => console.warn('Bildirim yönlendirmesi başlatılamadı:', error?.message))
    // Signing in waits for this, so it may not depend on whether the device has notifications.
    .finally(() => !isOver && markInitialNotificationResponseChecked());

  return () => {
    isOver = true;
    stopListening();
  };
}
