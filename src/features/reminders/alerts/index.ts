export { ALARM_SOUNDS, getAlarmSound } from './alarm-sounds';
export { alertTimes, isOpenAt } from './alert-times';
export { alignAlerts, PAGE_SIZE } from './align';
export { ALARM_CHANNEL_ID, ensureAlarmChannel, reminderChannel } from './channels';
export { listedBy } from './coming-alerts';
export { addPhoneAlarm } from './phone-alarm';
export {
  type AlertAbout,
  isAlarmReminder,
  type ReminderNotificationData,
  type Ringing,
} from './reminder-alert';
export { restoreAlerts } from './restore';
export {
  scheduleReminderNotification,
  scheduleSnoozedReminderNotification,
  scheduleTestAlarmNotification,
} from './schedule';
