import Constants, { ExecutionEnvironment } from 'expo-constants';
import type { Notification, NotificationResponse } from 'expo-notifications';
import type { DeviceNotification, NotificationChannel, NotificationService } from './notification-service';

/** The ready-made app for development (`StoreClient`) lacks the notification modules. */
const supportsNativeNotifications = Constants.executionEnvironment !== ExecutionEnvironment.StoreClient;

const read = ({ date, request: { identifier, content } }: Notification): DeviceNotification => ({
  id: identifier ?? '',
  title: content.title ?? '',
  body: content.body ?? '',
  data: content.data ?? {},
  at: date,
});

/** The phone itself shows most pushes. Those have a tag, and the number 0. */
const isPush = ({ request: { identifier, trigger } }: Notification): boolean =>
  (trigger && 'type' in trigger && trigger.type === 'push') || /[?&]tag=.*&id=0$/.test(identifier);

async function load(): Promise<NotificationService> {
  const service = await import('expo-notifications');
  let isSeen = (_notification: DeviceNotification) => false;
  service.setNotificationHandler({
    handleNotification: async (notification) => {
      const isNew = !isSeen(read(notification));
      return {
        shouldShowBanner: isNew,
        shouldShowList: isNew,
        shouldPlaySound: isNew,
        shouldSetBadge: isNew,
      };
    },
  });
  const importanceOf = ({ isUrgent }: NotificationChannel) =>
    isUrgent ? service.AndroidImportance.HIGH : service.AndroidImportance.DEFAULT;
  const likeAnAlarmClock = {
    importance: service.AndroidImportance.MAX,
    enableVibrate: true,
    bypassDnd: true,
    lockscreenVisibility: service.AndroidNotificationVisibility.PUBLIC,
    audioAttributes: {
      usage: service.AndroidAudioUsage.ALARM,
      contentType: service.AndroidAudioContentType.SONIFICATION,
    },
  };

  const removeShown: NotificationService['removeShown'] = async (isMeant) => {
    const shown = await service.getPresentedNotificationsAsync();
    const meant = shown.filter((notification) => isMeant(read(notification), isPush(notification)));
    await Promise.all(meant.map(({ request }) => service.dismissNotificationAsync(request.identifier)));
  };

  return {
    isPermitted: async () => (await service.getPermissionsAsync()).granted,
    askPermission: async () => {
      const known = await service.getPermissionsAsync();
      return known.granted || (await service.requestPermissionsAsync()).granted;
    },
    mayRingOnTime: async () => (await service.getExactAlarmPermissionsAsync()).granted,
    askToRingOnTime: async () => void (await service.requestExactAlarmPermissionsAsync()),
    setChannel: async (channel) => {
      await service.setNotificationChannelAsync(channel.id, {
        name: channel.name,
        importance: importanceOf(channel),
        ...(channel.vibration ? { vibrationPattern: channel.vibration } : {}),
        // Without `sound`, the channel plays the phone's default sound; with null, none.
        ...(channel.alarmSound ? { ...likeAnAlarmClock, sound: channel.alarmSound } : {}),
      });
    },
    schedule: async ({ id, title, body, data, at, channelId, sound, isAlarm }) => {
      const priority = isAlarm ? { priority: service.AndroidNotificationPriority.MAX } : {};
      await service.scheduleNotificationAsync({
        identifier: id,
        content: { title, body, data, sound, ...priority },
        trigger: {
          type: service.SchedulableTriggerInputTypes.DATE,
          date: at,
          channelId,
          delivery: 'alarmClock',
        },
      });
    },
    getScheduled: async () =>
      (await service.getAllScheduledNotificationsAsync()).map(({ identifier, content }) => ({
        id: identifier,
        title: content.title ?? '',
        body: content.body ?? '',
        data: content.data ?? {},
      })),
    cancel: (id) => service.cancelScheduledNotificationAsync(id),
    getLastTapped: async () => {
      const response = await service.getLastNotificationResponseAsync();
      return response ? read(response.notification) : null;
    },
    forgetLastTapped: () => service.clearLastNotificationResponseAsync(),
    onTapped: (listener) => {
      const report = (response: NotificationResponse) => listener(read(response.notification));
      const subscription = service.addNotificationResponseReceivedListener(report);
      return () => subscription.remove();
    },
    onReceived: (listener) => {
      const subscription = service.addNotificationReceivedListener((notification) =>
        listener(read(notification)),
      );
      return () => subscription.remove();
    },
    hideSeen: (check) => {
      isSeen = check;
    },
    removeShown,
    setBadgeCount: async (count) => {
      if (count > 0) return void (await service.setBadgeCountAsync(count));
      // With 0, the phone would remove all notifications, a ringing alarm's too.
      await removeShown((_notification, isPushed) => isPushed);
    },
    cancelAll: async () => {
      await service.cancelAllScheduledNotificationsAsync();
      await service.dismissAllNotificationsAsync();
    },
    getPushToken: async (projectId) => (await service.getExpoPushTokenAsync({ projectId })).data,
    dropPushToken: async () => {
      // Otherwise the library gets a new token at the next start of the app, and registers that.
      await service.setAutoServerRegistrationEnabledAsync(false);
      await service.unregisterForNotificationsAsync();
    },
  };
}

let loading: Promise<NotificationService | null> | undefined;

/** Loaded on first use and shared; null where the device has no notifications for the app. */
export function getNotificationsModule(): Promise<NotificationService | null> {
  loading ??= supportsNativeNotifications ? load() : Promise.resolve(null);
  return loading;
}
