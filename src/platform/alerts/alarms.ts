import { applicationId } from 'expo-application';
import Constants from 'expo-constants';
import type { Event, Notification } from 'react-native-notify-kit';
import type { AlarmService } from './alarm-service';
import type { DeviceNotification } from './notification-service';

/** The alarm's window: an Android activity, in plugins/reminder-alarm. */
const ACTIVITY = '.ReminderAlarmActivity';

/** The icon that the build makes for all notifications. */
const ICON = 'notification_icon';
const ICON_COLOR: string | undefined = Constants.expoConfig?.extra?.notificationColor;

const read = ({ id, title, body, data }: Notification): DeviceNotification => ({
  id: id ?? '',
  title: title ?? '',
  body: body ?? '',
  data: data ?? {},
});

async function load(): Promise<AlarmService | null> {
  const kit = await import('react-native-notify-kit').catch(() => null);
  if (!kit?.default || !applicationId) return null;
  const { default: alarms, AlarmType, AndroidCategory, AndroidImportance, AndroidVisibility } = kit;
  const { AndroidLaunchActivityFlag, EventType, TriggerType } = kit;

  const tell =
    (wanted: number, listener: (alarm: DeviceNotification) => void) =>
    ({ type, detail }: Event) => {
      if (type === wanted && detail.notification) listener(read(detail.notification));
    };

  return {
    schedule: async ({ at, channelId, ...alarm }) => {
      await alarms.createTriggerNotification(
        {
          ...alarm,
          android: {
            channelId,
            smallIcon: ICON,
            color: ICON_COLOR,
            category: AndroidCategory.ALARM,
            importance: AndroidImportance.HIGH,
            visibility: AndroidVisibility.PUBLIC,
            loopSound: true,
            pressAction: { id: 'default' },
            fullScreenAction: {
              id: 'reminder-alarm',
              // Without one, the library doesn't hand the alarm to the window.
              mainComponent: 'reminder-alarm',
              launchActivity: `${applicationId}${ACTIVITY}`,
              // Without these, an alarm window that is still open would show its earlier alarm again.
              launchActivityFlags: [AndroidLaunchActivityFlag.NEW_TASK, AndroidLaunchActivityFlag.CLEAR_TASK],
            },
          },
        },
        {
          type: TriggerType.TIMESTAMP,
          timestamp: at,
          alarmManager: { type: AlarmType.SET_ALARM_CLOCK },
        },
      );
    },
    getScheduled: async () =>
      (await alarms.getTriggerNotifications()).map(({ notification }) => read(notification)),
    getShown: async () =>
      (await alarms.getDisplayedNotifications()).map(({ id, notification }) => read({ ...notification, id })),
    cancel: (id) => alarms.cancelNotification(id),
    getInitial: async () => {
      const initial = await alarms.getInitialNotification();
      return initial ? read(initial.notification) : null;
    },
    onPressed: (listener) => {
      const take = tell(EventType.PRESS, listener);
      // Most presses come while another app is on the screen. The library allows only one listener for those.
      alarms.onBackgroundEvent(async (event) => take(event));
      const stop = alarms.onForegroundEvent(take);
      return () => {
        alarms.onBackgroundEvent(async () => {});
        stop();
      };
    },
    onDelivered: (listener) => alarms.onForegroundEvent(tell(EventType.DELIVERED, listener)),
  };
}

let loading: Promise<AlarmService | null> | undefined;

/** Loaded on first use and shared; null where the app can't take the whole screen. */
export function loadAlarms(): Promise<AlarmService | null> {
  loading ??= load();
  return loading;
}
