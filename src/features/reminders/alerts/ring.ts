import { ALARM_ID_PREFIX } from '@/data/reminders';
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

/** Schedules an alert. An alarm takes the whole screen if the device supports that. */
export async function scheduleAlert(notifications: NotificationService, alert: Alert): Promise<void> {
  if (!alert.isAlarm || !(await scheduleAlarmScreen(alert))) await notify(notifications, alert);
}

export async function notify(notifications: NotificationService, alert: Alert): Promise<void> {
  const { title, body, at, data, isAlarm } = alert;
  await notifications.schedule({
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
export async function scheduleAlarmScreen({ id, title, body, at, data }: Alert): Promise<boolean> {
  try {
    const alarms = await loadAlarms();
    if (!alarms) return false;
    const known = Object.entries(data).filter(([, value]) => value !== undefined);
    const texts = known.map(([name, value]) => [name, String(value)]);
    await alarms.schedule({
      id: `${ALARM_ID_PREFIX}${id}`,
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
