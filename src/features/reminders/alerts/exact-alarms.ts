import type { NotificationService } from '@/platform/alerts/notification-service';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { restoreAlerts } from './restore';

const ASKED = 'vemra:exact-alarm-asked:v1';

let isAsking = false;

/**
 * Asks for the right to ring on time until the user has seen the question once. The answer comes when they return from
 * the system's page. Alerts that were set before would still ring late, so they are set again.
 */
export async function askToRingOnTime(notifications: NotificationService): Promise<void> {
  try {
    if (await notifications.mayRingOnTime()) return;
    if (await keyValueStore.get(ASKED)) return;
    // From the background a phone doesn't open the page, and reports no failure.
    if (isAsking || currentAppState() !== 'active') return;
    await openQuestion(notifications);
    if (await notifications.mayRingOnTime()) await restoreAlerts();
  } catch (error) {
    console.warn('Kesin alarm izni alınamadı:', (error as Error)?.message);
  }
}

async function openQuestion(notifications: NotificationService): Promise<void> {
  isAsking = true;
  // The page has opened once it covers the app.
  const stop = watchAppState(() => void keyValueStore.set(ASKED, '1'));
  try {
    await notifications.askToRingOnTime();
  } finally {
    stop();
    isAsking = false;
  }
}
