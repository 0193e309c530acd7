import type { DeviceNotification, NotificationService } from './notification-service.ts';

type Listener = (notification: DeviceNotification) => void;

/** The notifications of a test's phone, with what a test may look at and set. */
export const testNotifications = {
  isPermitted: true,
  pushToken: 'push-token' as string | null,
  badge: 0,
  scheduled: [] as string[],
  channels: [] as string[],
  lastTapped: null as DeviceNotification | null,
  tapListeners: new Set<Listener>(),
  receiveListeners: new Set<Listener>(),
};

const phone = testNotifications;

const listen = (listeners: Set<Listener>) => (listener: Listener) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

const service: NotificationService = {
  askPermission: async () => phone.isPermitted,
  setChannel: async ({ id }) => void phone.channels.push(id),
  getLastTapped: async () => phone.lastTapped,
  forgetLastTapped: async () => {
    phone.lastTapped = null;
  },
  onTapped: listen(phone.tapListeners),
  onReceived: listen(phone.receiveListeners),
  setBadgeCount: async (count) => {
    phone.badge = count;
  },
  cancelAll: async () => {
    phone.scheduled = [];
  },
  getPushToken: async () => phone.pushToken ?? 'new-push-token',
  dropPushToken: async () => {
    phone.pushToken = null;
  },
};

export const loadNotifications = async (): Promise<NotificationService | null> => service;
