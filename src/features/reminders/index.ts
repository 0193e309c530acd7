export { registerPushNotifications } from './push-registration';
export { ReminderProvider, type ReminderRequest, useReminder } from './ReminderProvider';
