import { i18n } from '@/i18n';
import type { NotificationChannel, NotificationService } from '@/platform/alerts/notification-service';
import { ALARM_SOUND } from './alarm-sounds';

export const REMINDER_CHANNEL_ID = 'reminders';
export const ALARM_CHANNEL_ID = 'reminder-alarm';

// Channels have names in the app's current language, so each one is set again before it is used.

export const reminderChannel = (): NotificationChannel => ({
  id: REMINDER_CHANNEL_ID,
  name: i18n.t('remindersPage.title'),
  isUrgent: true,
  vibration: [0, 300, 150, 300],
});

export const ensureAlarmChannel = (notifications: NotificationService): Promise<void> =>
  notifications.setChannel({
    id: ALARM_CHANNEL_ID,
    name: i18n.t('remindersPage.alarm.channelName'),
    isUrgent: true,
    vibration: [0, 800, 400, 800, 400, 800, 400, 800],
    alarmSound: ALARM_SOUND,
  });
