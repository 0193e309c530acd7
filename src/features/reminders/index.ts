export { RemindersScreen } from './agenda/RemindersScreen';
export { ReminderDetail } from './detail/ReminderDetail';
export { registerPushNotifications } from './push-registration';
export { ReminderProvider, type ReminderRequest, useReminder } from './ReminderProvider';
export { snoozeReminder } from './snooze';
