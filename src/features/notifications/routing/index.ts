export { type NotificationTarget, notificationNavigation } from './notification-navigation';
export { notificationRoute } from './notification-route';
