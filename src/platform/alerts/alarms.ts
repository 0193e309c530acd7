import { applicationId } from 'expo-application';
import type { Event, Notification } from 'react-native-notify-kit';
import type { AlarmService } from './alarm-service';
import type { DeviceNotification } from './notification-service';

/** Of the activity and of the component that it draws; a part of the native project. */
const ACTIVITY = '.ReminderAlarmActivity';
const COMPONENT = 'reminder-alarm';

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
  const { EventType, TriggerType } = kit;

  const listen = (type: number) => (listener: (alarm: DeviceNotification) => void) =>
    alarms.onForegroundEvent((event: Event) => {
      if (event.type === type && event.detail.notification) listener(read(event.detail.notification));
    });

  return {
    schedule: async ({ at, channelId, ...alarm }) => {
      await alarms.createTriggerNotification(
        {
          ...alarm,
          android: {
            channelId,
            category: AndroidCategory.ALARM,
            importance: AndroidImportance.HIGH,
            visibility: AndroidVisibility.PUBLIC,
            loopSound: true,
            pressAction: { id: 'default' },
            fullScreenAction: {
              id: COMPONENT,
              mainComponent: COMPONENT,
              launchActivity: `${applicationId}${ACTIVITY}`,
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
    onPressed: listen(EventType.PRESS),
    onDelivered: listen(EventType.DELIVERED),
  };
}

let loading: Promise<AlarmService | null> | undefined;

/** Loaded on first use and shared; null where the app can't take the whole screen. */
export function loadAlarms(): Promise<AlarmService | null> {
  loading ??= load();
  return loading;
}
