/** What the device's notifications can do; each form of `notifications.ts` gives one, or none. */
export type DeviceNotification = {
  id: string;
  title: string;
  body: string;
  data: Record<string, unknown>;
  /** When it was delivered, in milliseconds, where the device tells. */
  at?: number;
};

/** One that is still to come. */
export type HeldNotification = Omit<DeviceNotification, 'at'>;

export type NotificationChannel = {
  id: string;
  name: string;
  isUrgent: boolean;
  /** Waits and vibrations in milliseconds, beginning with a wait. */
  vibration?: number[];
  /** Rings with this sound as an alarm clock does: on the locked screen, and when nothing may disturb. */
  alarmSound?: string;
};

export type ScheduledNotification = {
  title: string;
  body: string;
  data: Record<string, unknown>;
  /** In milliseconds. */
  at: number;
  channelId: string;
  sound: string;
  isAlarm: boolean;
};

export interface NotificationService {
  /** Whether the user allows notifications, without asking. */
  isPermitted(): Promise<boolean>;
  /** Asks the user unless they have answered before. */
  askPermission(): Promise<boolean>;
  mayRingOnTime(): Promise<boolean>;
  /** Opens the page of the system on which the user allows exact alarms, and ends when they are back. */
  askToRingOnTime(): Promise<void>;
  setChannel(channel: NotificationChannel): Promise<void>;
  schedule(notification: ScheduledNotification): Promise<void>;
  getScheduled(): Promise<HeldNotification[]>;
  cancel(id: string): Promise<void>;
  /** The notification whose tap started the app. */
  getLastTapped(): Promise<DeviceNotification | null>;
  forgetLastTapped(): Promise<void>;
  onTapped(listener: (notification: DeviceNotification) => void): () => void;
  /** Those that arrive while the app is in the foreground. */
  onReceived(listener: (notification: DeviceNotification) => void): () => void;
  setBadgeCount(count: number): Promise<void>;
  /** What is to come, and what is shown already. */
  cancelAll(): Promise<void>;
  getPushToken(projectId: string): Promise<string>;
  /** No push reaches this device until it has a new token. */
  dropPushToken(): Promise<void>;
}
