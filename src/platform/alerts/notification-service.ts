export type DeviceNotification = {
  id: string;
  title: string;
  body: string;
  data: Record<string, unknown>;
  /** When it was delivered, in milliseconds, if the device reports it. */
  at?: number;
};

/** A scheduled notification. */
export type HeldNotification = Omit<DeviceNotification, 'at'>;

export type NotificationChannel = {
  id: string;
  name: string;
  isUrgent: boolean;
  /** Waits and vibrations in milliseconds, beginning with a wait. */
  vibration?: number[];
  /** Rings with this sound like an alarm clock: on the locked screen, and in "Do not disturb" mode. */
  alarmSound?: string;
};

export type ScheduledNotification = {
  /** Replaces the scheduled notification with the same id. */
  id: string;
  title: string;
  body: string;
  data: Record<string, unknown>;
  /** In milliseconds. */
  at: number;
  channelId: string;
  sound: string;
  isAlarm: boolean;
};

/** The device's notifications, as provided by `notifications.ts` of each platform. */
export interface NotificationService {
  /** Whether the user allows notifications, without asking. */
  isPermitted(): Promise<boolean>;
  /** Asks the user unless they have answered before. */
  askPermission(): Promise<boolean>;
  mayRingOnTime(): Promise<boolean>;
  /** Opens the system's page for allowing exact alarms. Resolves when the user is back. */
  askToRingOnTime(): Promise<void>;
  setChannel(channel: NotificationChannel): Promise<void>;
  schedule(notification: ScheduledNotification): Promise<void>;
  getScheduled(): Promise<HeldNotification[]>;
  cancel(id: string): Promise<void>;
  /** The notification whose tap started the app. A later start may report it again. */
  getLastTapped(): Promise<DeviceNotification | null>;
  forgetLastTapped(): Promise<void>;
  onTapped(listener: (notification: DeviceNotification) => void): () => void;
  /** Gets notifications that arrive while the app is in the foreground. */
  onReceived(listener: (notification: DeviceNotification) => void): () => void;
  /** While the app is in the foreground, notifications for which `isSeen` is true are neither shown nor heard. */
  hideSeen(isSeen: (notification: DeviceNotification) => boolean): void;
  /** Removes notifications from the phone's list. */
  removeShown(isMeant: (notification: DeviceNotification, isPush: boolean) => boolean): Promise<void>;
  /** With 0, all pushes are removed from the phone's list too. */
  setBadgeCount(count: number): Promise<void>;
  /** Cancels scheduled notifications, and removes those that are shown. */
  cancelAll(): Promise<void>;
  getPushToken(projectId: string): Promise<string>;
  /** No push reaches this device until it has a new token. Fails without a connection. */
  dropPushToken(): Promise<void>;
}
