import { createPushes } from './pushes.ts';

type Notification = { id: string; title: string };

/** The alerts that are set on this phone, and how often one was set. The app uses two packages for them. */
export function createAlerts() {
  const notifications = new Map<string, { title: string }>();
  const alarms = new Map<string, { notification: Notification; trigger: object }>();
  const shownInFront = new Set<string>();
  /** The phone's list of notifications, by the names that the package gives them, with their words. */
  const shown = new Map<string, { title?: string; body?: string }>();
  let ask: ((question: object) => void) | undefined;
  let sets = 0;
  let tapped: object | null = null;
  return {
    titles: () => [
      ...[...notifications.values()].map(({ title }) => title),
      ...[...alarms.values()].map(({ notification }) => notification.title),
    ],
    sets: () => sets,
    shown,
    pushes: createPushes(),
    presenter: {
      getPresentedNotificationsAsync: async () =>
        [...shown].map(([identifier, content]) => ({
          date: 0,
          request: { identifier, content, trigger: null },
        })),
      dismissNotificationAsync: async (identifier: string) => void shown.delete(identifier),
    },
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
    /**
     * A notification comes while Android takes the app for the one in front: it asks the app how to show it, and
     * doesn't show it if nobody listens there. Returns whether it was shown.
     */
    async arrives(title: string, data = {}): Promise<boolean> {
      const request = { identifier: title, content: { title, data }, trigger: null };
      ask?.({ id: title, notification: { date: 0, request } });
      return shownInFront.has(title);
    },
    /** The person taps a push while the app is closed. */
    tap(title: string, data: object) {
      const request = { identifier: title, content: { title, data }, trigger: { type: 'push' } };
      tapped = { actionIdentifier: 'tap', notification: { date: Date.now(), request } };
    },
    emitter: {
      getLastNotificationResponse: () => tapped,
      clearLastNotificationResponse: () => {
        tapped = null;
      },
    },
    /** Made anew at each start of the app. */
    handler() {
      ask = undefined;
      return {
        addListener(event: string, listener: typeof ask) {
          if (event === 'onHandleNotification') ask = listener;
          return { remove: () => {} };
        },
        async handleNotificationAsync(id: string, { shouldShowBanner }: { shouldShowBanner: boolean }) {
          if (shouldShowBanner) shownInFront.add(id);
        },
      };
    },
    alarmKit: {
      getTriggerNotifications: async () => [...alarms.values()],
      getDisplayedNotifications: async () => [],
      createTriggerNotification: async (notification: Notification, trigger: object) => {
        sets += 1;
        alarms.set(notification.id, { notification, trigger });
      },
      cancelAllNotificationsWithIds: async (ids: string[]) => ids.forEach((id) => void alarms.delete(id)),
    },
  };
}

export type PhoneAlerts = ReturnType<typeof createAlerts>;
