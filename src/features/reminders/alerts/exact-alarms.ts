import type { NotificationService } from '@/platform/alerts/notification-service';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { restoreAlerts } from './restore';

const ASKED = 'vemra:exact-alarm-asked:v1';

/**
 * Asks once per device for the right to ring on time. The answer comes when the user returns from the
 * system's page. Alerts that were set before would still ring late, so they are set again.
 */
export async function askToRingOnTime(notifications: NotificationService): Promise<void> {
  try {
    if (await notifications.mayRingOnTime()) return;
    if (await keyValueStore.get(ASKED)) return;
    await keyValueStore.set(ASKED, '1');
    await notifications.askToRingOnTime();
    if (await notifications.mayRingOnTime()) await restoreAlerts();
  } catch (error) {
    console.warn('Kesin alarm izni alınamadı:', (error as Error)?.message);
  }
}
