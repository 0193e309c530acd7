import { invalidateReminders } from '@/data/resource-caches';
import { getToken } from '@/data/session';
import { hasPushDevice, registerPushDevice } from '@/data/sign-in/push-device';
import { i18n } from '@/i18n';
import type { NotificationChannel, NotificationService } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { PUSH_PROJECT_ID } from '@/platform/identity/service-ids';
import { reminderChannel } from './alerts';

/** Named in the app's current language. */
const channels = (): NotificationChannel[] => [
  { id: 'messages', name: i18n.t('messagesPage.title'), isUrgent: true, vibration: [0, 250, 150, 250] },
  { id: 'assignments', name: i18n.t('remindersPage.channels.assignments'), isUrgent: true },
  { id: 'updates', name: i18n.t('remindersPage.channels.updates'), isUrgent: false },
  reminderChannel(),
];

let hasAsked = false;

/**
 * Asks once in a run of the app, as each screen renews the registration. After a refusal the user can still
 * allow notifications in the phone's settings.
 */
async function mayNotify(notifications: NotificationService): Promise<boolean> {
  const isPermitted = await notifications.isPermitted();
  if (isPermitted || hasAsked) return isPermitted;
  hasAsked = true;
  return notifications.askPermission();
}

/** Returns the push token. Null if nobody is signed in, or if the device or the user allows no pushes. */
export async function registerPushNotifications(): Promise<string | null> {
  const notifications = await getNotificationsModule();
  if (!notifications || !(await getToken())) return null;
  await Promise.all(channels().map((channel) => notifications.setChannel(channel)));
  if (!(await mayNotify(notifications))) return null;
  if (!PUSH_PROJECT_ID) throw new Error('Push proje kimliği bulunamadı.');
  const isNew = !(await hasPushDevice());
  const token = await registerPushDevice(notifications, PUSH_PROJECT_ID);
  // The server now pushes some of the alerts that this device has set. The check that follows cancels them.
  if (isNew) invalidateReminders();
  return token;
}
