export { ALARM_SOUNDS, getAlarmSound } from './alarm-sounds';
export { alertTimes, isOpenAt } from './alert-times';
export { ALARM_CHANNEL_ID, ensureAlarmChannel, reminderChannel } from './channels';
export { addPhoneAlarm } from './phone-alarm';
export {
  type AlertAbout,
  isAlarmReminder,
  type ReminderNotificationData,
  type Ringing,
  scheduleReminderNotification,
  scheduleSnoozedReminderNotification,
  scheduleTestAlarmNotification,
} from './schedule';
