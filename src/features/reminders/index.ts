export { NotificationObserver } from './observer/NotificationObserver';
export { ReminderProvider, type ReminderRequest, useReminder } from './ReminderProvider';
export { type NotificationTarget, notificationNavigation, notificationRoute } from './routing';
