import { createPushes } from './pushes.ts';

type Notification = { id: string; title: string };

/** The alerts that are set on this phone, and how often one was set. The app uses two packages for them. */
export function createAlerts() {
  const notifications = new Map<string, { title: string }>();
  const alarms = new Map<string, { notification: Notification; trigger: object }>();
  let sets = 0;
  return {
    titles: () => [
      ...[...notifications.values()].map(({ title }) => title),
      ...[...alarms.values()].map(({ notification }) => notification.title),
    ],
    sets: () => sets,
    pushes: createPushes(),
    scheduler: {
      getAllScheduledNotificationsAsync: async () =>
        [...notifications].map(([identifier, content]) => ({ identifier, content, trigger: null })),
      scheduleNotificationAsync: async (identifier: string, content: { title: string }) => {
        sets += 1;
        notifications.set(identifier, content);
        return identifier;
      },
      cancelScheduledNotificationAsync: async (identifier: string) => void notifications.delete(identifier),
    },
    alarmKit: {
      getTriggerNotifications: async () => [...alarms.values()],
      getDisplayedNotifications: async () => [],
      createTriggerNotification: async (notification: Notification, trigger: object) => {
        sets += 1;
        alarms.set(notification.id, { notification, trigger });
      },
      cancelNotification: async (id: string) => void alarms.delete(id),
    },
  };
}

export type PhoneAlerts = ReturnType<typeof createAlerts>;
