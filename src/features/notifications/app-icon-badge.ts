import { getNotificationsModule } from '@/platform/alerts/notifications';

/** The number on the app's icon, where the device has one. It never includes this device's reminders. */
export async function showOnAppIcon(unreadCount: number | undefined): Promise<void> {
  try {
    await (await getNotificationsModule())?.setBadgeCount(unreadCount ?? 0);
  } catch (error) {
    console.warn('Uygulama rozeti güncellenemedi:', (error as Error)?.message);
  }
}
