export {
  getInvitationBadge,
  type InvitationBadgeState,
  refreshInvitationBadge,
  resetInvitationBadge,
  subscribeInvitationBadge,
} from './invitation-badge';
export {
  addLocalReminderNotification,
  getLocalReminderNotifications,
  type LocalReminderNotification,
  markAllLocalReminderNotificationsRead,
  markLocalReminderNotificationRead,
} from './local-reminder-notifications';
export {
  getNotificationBadge,
  getReminderBadge,
  refreshLocalUnreadCount,
  resetNotificationBadge,
  setServerUnreadCount,
  subscribeNotificationBadge,
  subtractServerUnread,
} from './notification-badge';
export { markReminderRead } from './reminder-read';
export { markServerRead, subscribeServerRead } from './server-read';
export {
  getUnreadMessageBadge,
  resetUnreadMessageBadge,
  subscribeUnreadMessageBadge,
} from './unread-messages';
