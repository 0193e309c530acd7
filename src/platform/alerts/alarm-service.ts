import type { DeviceNotification } from './notification-service';

export type AlarmScreen = {
  id: string;
  title: string;
  body: string;
  /** The alarm hands on text alone. */
  data: Record<string, string>;
  /** In milliseconds. */
  at: number;
  channelId: string;
};

/** Alarms that take the whole screen and ring until they are answered. */
export interface AlarmService {
  schedule(alarm: AlarmScreen): Promise<void>;
  /** Of those that are still to ring. */
  getScheduledIds(): Promise<string[]>;
  /** Of those that ring, or rang and were not answered. */
  getShownIds(): Promise<string[]>;
  /** Ends the sound too, when it rings. */
  cancel(id: string): Promise<void>;
  /** The alarm whose press started the app. */
  getInitial(): Promise<DeviceNotification | null>;
  onPressed(listener: (alarm: DeviceNotification) => void): () => void;
  onDelivered(listener: (alarm: DeviceNotification) => void): () => void;
}
