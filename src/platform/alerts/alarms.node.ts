import type { AlarmScreenRequest, AlarmService, HeldAlarm } from './alarm-service.ts';
import type { DeviceNotification } from './notification-service.ts';

type Listener = (alarm: DeviceNotification) => void;

/** The alarms of a test's phone. */
export const testAlarms = {
  isAvailable: true,
  scheduled: [] as AlarmScreenRequest[],
  shown: [] as HeldAlarm[],
  initial: null as DeviceNotification | null,
  pressListeners: new Set<Listener>(),
  deliveryListeners: new Set<Listener>(),
};

const phone = testAlarms;

const listen = (listeners: Set<Listener>) => (listener: Listener) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

const service: AlarmService = {
  schedule: async (alarm) => {
    phone.scheduled = [...phone.scheduled.filter(({ id }) => id !== alarm.id), alarm];
  },
  getScheduled: async () => phone.scheduled,
  getShown: async () => phone.shown,
  cancel: async (cancelled) => {
    phone.scheduled = phone.scheduled.filter(({ id }) => id !== cancelled);
    phone.shown = phone.shown.filter(({ id }) => id !== cancelled);
  },
  getInitial: async () => phone.initial,
  onPressed: listen(phone.pressListeners),
  onDelivered: listen(phone.deliveryListeners),
};

export const loadAlarms = async (): Promise<AlarmService | null> => (phone.isAvailable ? service : null);
