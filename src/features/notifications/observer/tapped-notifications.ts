import { isFirstOpening } from '@/data/first-opening';
import { loadAlarms } from '@/platform/alerts/alarms';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { now } from '@/platform/clock';
import { markInitialNotificationResponseChecked } from '@/shell/pending-route';
import { notificationRoute } from '../routing';
import type { News } from './news';
import { takeInWorkspaceNews } from './workspace-news';

/** Opens each notification that is tapped, first the one that started the app. Returns a stop function. */
export function watchTappedNotifications(open: (route: string, news: News) => void): () => void {
  let isOver = false;
  const stops: (() => void)[] = [];

  // A push that replaces an earlier one has its id, but another time.
  const handle = async (notification: DeviceNotification | null, time: unknown = notification?.at) => {
    if (isOver || !notification?.id) return;
    const { id, data } = notification;
    if (!(await isFirstOpening(`${id}:${time}`))) return;
    takeInWorkspaceNews(data);
    open(notificationRoute(data) ?? '/notifications', data);
  };

  const handleAlarm = async (alarm: DeviceNotification | null) => {
    // A test alarm leads nowhere.
    if (!alarm?.data.url) return;
    // The phone's clock also opens alarms that are still to ring. They can be opened again once they have rung.
    await handle(alarm, Number(alarm.data.triggerAt) > now() ? 'coming' : 'rung');
  };

  const start = async () => {
    const notifications = await getNotificationsModule();
    if (!notifications || isOver) return;
    stops.push(notifications.onTapped((notification) => void handle(notification)));
    await handle(await notifications.getLastTapped());
    await notifications.forgetLastTapped().catch(() => undefined);
  };

  const startAlarms = async () => {
    const alarms = await loadAlarms();
    if (!alarms || isOver) return;
    stops.push(alarms.onPressed((alarm) => void handleAlarm(alarm)));
    await handleAlarm(await alarms.getInitial());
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
