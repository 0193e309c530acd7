import { alertsInTurn, type HeldAlert, heldAlerts } from '@/data/reminders';
import { currentSession, type Session } from '@/data/session';
import type { NotificationService } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { isComing } from './coming-alerts';
import { alertId } from './reminder-alert';
import { type Alert, scheduleAlert } from './ring';

const alertOf = ({ title, body, at, data }: HeldAlert): Alert => ({
  id: alertId(data.reminderId, at),
  title,
  body,
  at,
  isAlarm: data.alertType === 'alarm',
  data: data as Alert['data'],
});

/**
 * Sets the alerts of this device again. When a phone stops the app by force it forgets them, but `heldAlerts`
 * still lists them.
 */
export async function restoreAlerts(): Promise<void> {
  const session = currentSession();
  try {
    const notifications = await getNotificationsModule();
    if (notifications) await alertsInTurn(() => setAgain(notifications, session));
  } catch (error) {
    console.warn('Hatırlatıcı uyarıları yeniden kurulamadı:', (error as Error)?.message);
  }
}

async function setAgain(notifications: NotificationService, session: Session): Promise<void> {
  // The nearest first, in case the app ends meanwhile.
  const coming = (await heldAlerts()).filter(isComing).sort((a, b) => a.at - b.at);
  for (const held of coming) {
    if (session.hasEnded) return;
    await scheduleAlert(notifications, alertOf(held), [held]);
  }
}
