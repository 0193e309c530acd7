import { device, whileRunning } from '../device.node.ts';
import type {
  DeviceNotification,
  NotificationService,
  ScheduledNotification,
} from './notification-service.ts';

type Listener = (notification: DeviceNotification) => void;

/** The notifications of a test's phone, with what a test may look at and set. */
export const testNotifications = {
  isPermitted: true,
  mayRingOnTime: true,
  badge: 0,
  scheduled: [] as ScheduledNotification[],
  shown: [] as DeviceNotification[],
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
  isPermitted: async () => phone.isPermitted,
  askPermission: async () => phone.isPermitted,
  mayRingOnTime: async () => phone.mayRingOnTime,
  askToRingOnTime: async () => {
    phone.mayRingOnTime = true;
  },
  setChannel: async ({ id }) => void phone.channels.push(id),
  schedule: async (notification) => {
    phone.scheduled = [...phone.scheduled.filter(({ id }) => id !== notification.id), notification];
  },
  getScheduled: async () => phone.scheduled,
  cancel: async (cancelled) => {
    phone.scheduled = phone.scheduled.filter(({ id }) => id !== cancelled);
  },
  getLastTapped: async () => phone.lastTapped,
  forgetLastTapped: async () => {
    phone.lastTapped = null;
  },
  onTapped: listen(phone.tapListeners),
  onReceived: listen(phone.receiveListeners),
  hideSeen: () => {},
  removeShown: async (isMeant) => {
    phone.shown = phone.shown.filter((notification) => !isMeant(notification, false));
  },
  setBadgeCount: async (count) => {
    phone.badge = count;
  },
  cancelAll: async () => {
    phone.scheduled = [];
  },
  getPushToken: () =>
    whileRunning(() => {
      device.pushToken ??= 'push-token';
      return device.pushToken;
    }),
  dropPushToken: () =>
    whileRunning(() => {
      if (device.network.connected === false) throw new Error('This phone has no connection.');
      device.pushToken = null;
    }),
};

export const getNotificationsModule = async (): Promise<NotificationService | null> => service;
