/** What the device's notifications can do; each form of `notifications.ts` gives one, or none. */
export type DeviceNotification = {
  id: string;
  title: string;
  body: string;
  data: Record<string, unknown>;
};

export type NotificationChannel = {
  id: string;
  name: string;
  isUrgent: boolean;
  /** Waits and vibrations in milliseconds, beginning with a wait. */
  vibration?: number[];
};

export interface NotificationService {
  /** Asks the user unless they have answered before. */
  askPermission(): Promise<boolean>;
  setChannel(channel: NotificationChannel): Promise<void>;
  /** The notification whose tap started the app. */
  getLastTapped(): Promise<DeviceNotification | null>;
  forgetLastTapped(): Promise<void>;
  onTapped(listener: (notification: DeviceNotification) => void): () => void;
  /** Those that arrive while the app is in the foreground. */
  onReceived(listener: (notification: DeviceNotification) => void): () => void;
  setBadgeCount(count: number): Promise<void>;
  cancelAll(): Promise<void>;
  getPushToken(projectId: string): Promise<string>;
  /** No push reaches this device until it has a new token. */
  dropPushToken(): Promise<void>;
}
