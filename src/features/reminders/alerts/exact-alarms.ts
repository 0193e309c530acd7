import { alertsInTurn, type HeldAlert, heldAlerts } from '@/data/reminders';
import type { NotificationService } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { isComing } from './coming-alerts';
import { alertId } from './reminder-alert';
import { type Alert, scheduleAlert } from './ring';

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
    if (await notifications.mayRingOnTime()) await alertsInTurn(() => setAgain(notifications));
  } catch (error) {
    console.warn('Kesin alarm izni alınamadı:', (error as Error)?.message);
  }
}

/**
 * Sets the alerts of this device again. When a phone stops the app by force it forgets them, but `heldAlerts`
 * still lists them.
 */
export async function restoreAlerts(): Promise<void> {
  try {
    const notifications = await getNotificationsModule();
    if (notifications) await alertsInTurn(() => setAgain(notifications));
  } catch (error) {
    console.warn('Hatırlatıcı uyarıları yeniden kurulamadı:', (error as Error)?.message);
  }
}

/** The nearest first, in case the app ends meanwhile. */
async function setAgain(notifications: NotificationService): Promise<void> {
  const coming = (await heldAlerts()).filter(isComing).sort((a, b) => a.at - b.at);
  for (const held of coming) {
    await held.cancel();
    await scheduleAlert(notifications, alertOf(held));
  }
}

const alertOf = ({ title, body, at, data }: HeldAlert): Alert => ({
  id: alertId(data.reminderId, at),
  title,
  body,
  at,
  isAlarm: data.alertType === 'alarm',
  data: data as Alert['data'],
});
