import { loadAlarms } from '@/platform/alerts/alarms';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { markInitialNotificationResponseChecked } from '@/shell/pending-route';
import { notificationRoute } from '../routing';
import { takeInWorkspaceNews } from './workspace-news';

/** Opens each notification that is tapped, first the one that started the app. Returns a stop function. */
export function watchTappedNotifications(open: (route: string) => void): () => void {
  let isOver = false;
  const stops: (() => void)[] = [];
  let handledId = '';

  // The tap that started the app may be reported twice.
  const handle = (notification: DeviceNotification | null) => {
    if (isOver || !notification?.id || notification.id === handledId) return;
    handledId = notification.id;
    takeInWorkspaceNews(notification.data);
    open(notificationRoute(notification.data) ?? '/notifications');
  };

  // A test alarm leads nowhere.
  const handleAlarm = (alarm: DeviceNotification | null) => {
    if (alarm?.data.url) handle(alarm);
  };

  const start = async () => {
    const notifications = await getNotificationsModule();
    if (!notifications || isOver) return;
    stops.push(notifications.onTapped(handle));
    handle(await notifications.getLastTapped());
    await notifications.forgetLastTapped().catch(() => undefined);
  };

  const startAlarms = async () => {
    const alarms = await loadAlarms();
    if (!alarms || isOver) return;
    stops.push(alarms.onPressed(handleAlarm));
    handleAlarm(await alarms.getInitial());
  };

  Promise.all([start(), startAlarms()])
    .catch((error) => console.warn('Bildirim yönlendirmesi başlatılamadı:', error?.message))
    // Signing in waits for this, so it must also happen on devices without notifications.
    .finally(() => !isOver && markInitialNotificationResponseChecked());

  return () => {
    isOver = true;
    for (const stop of stops) stop();
  };
}
