import { getNotificationsModule } from '@/platform/alerts/notifications';

/** Shows a number on the app's icon, where the device can. This device's own reminders never count. */
export async function showOnAppIcon(unreadCount: number | undefined): Promise<void> {
  try {
    await (await getNotificationsModule())?.setBadgeCount(unreadCount ?? 0);
  } catch (error) {
    console.warn('Uygulama rozeti güncellenemedi:', (error as Error)?.message);
  }
}
