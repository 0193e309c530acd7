export { NotificationsScreen } from './list/NotificationsScreen';
export { NotificationObserver } from './observer/NotificationObserver';
export { type NotificationTarget, notificationNavigation, notificationRoute } from './routing';
