import type { HeldAlert } from '@/data/reminders';
import { i18n } from '@/i18n';
import { loadAlarms } from '@/platform/alerts/alarms';
import type { NotificationService } from '@/platform/alerts/notification-service';
import { APP_SCHEME } from '@/platform/settings';
import { ALARM_SOUND } from './alarm-sounds';
import { ALARM_CHANNEL_ID, REMINDER_CHANNEL_ID } from './channels';

export type Alert = {
  /** Unique among the alarms of this device. */
  id: string;
  title: string;
  body: string;
  /** In milliseconds. */
  at: number;
  isAlarm: boolean;
  data: Record<string, string | number>;
};

const alarmScreenId = ({ id }: Alert): string => `reminder-alarm:${id}`;

/**
 * Schedules an alert in the place of `former` ones. The phone may end the app at any step, so these are
 * cancelled last. An alarm takes the whole screen if the device supports that.
 */
export async function scheduleAlert(
  notifications: NotificationService,
  alert: Alert,
  former: HeldAlert[] = [],
): Promise<void> {
  const hasScreen = alert.isAlarm && (await scheduleAlarmScreen(alert));
  if (!hasScreen) await notify(notifications, alert);
  // The device itself has replaced the one with the same id.
  const id = hasScreen ? alarmScreenId(alert) : alert.id;
  for (const old of former) if (old.id !== id) await old.cancel();
}

export async function notify(notifications: NotificationService, alert: Alert): Promise<void> {
  const { id, title, body, at, data, isAlarm } = alert;
  await notifications.schedule({
    id,
    title,
    body,
    at,
    data,
    isAlarm,
    channelId: isAlarm ? ALARM_CHANNEL_ID : REMINDER_CHANNEL_ID,
    sound: isAlarm ? ALARM_SOUND : 'default',
  });
}

/** Returns whether the device has accepted the alarm. */
export async function scheduleAlarmScreen(alert: Alert): Promise<boolean> {
  const { title, body, at, data } = alert;
  try {
    const alarms = await loadAlarms();
    if (!alarms) return false;
    const known = Object.entries(data).filter(([, value]) => value !== undefined);
    const texts = known.map(([name, value]) => [name, String(value)]);
    await alarms.schedule({
      id: alarmScreenId(alert),
      title,
      body,
      at,
      channelId: ALARM_CHANNEL_ID,
      data: { ...Object.fromEntries(texts), ...screenTexts(data.url) },
    });
    return true;
  } catch (error) {
    console.warn('Tam ekran alarm planlanamadı:', (error as Error)?.message);
    return false;
  }
}

/** The alarm's screen opens without the app, so the alarm carries the texts for it. */
const screenTexts = (url: string | number | undefined) => ({
  deepLink: url && APP_SCHEME ? `${APP_SCHEME}://${String(url).replace(/^\//, '')}` : '',
  locale: i18n.resolvedLanguage ?? i18n.language ?? 'en',
  openLabel: i18n.t('remindersPage.due.open'),
  dismissLabel: i18n.t('remindersPage.due.close'),
});
