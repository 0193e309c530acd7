import type { DeviceNotification, HeldNotification } from './notification-service';

export type AlarmScreenRequest = {
  id: string;
  title: string;
  body: string;
  /** The alarm hands on text alone. */
  data: Record<string, string>;
  /** In milliseconds. */
  at: number;
  channelId: string;
};

export type HeldAlarm = Pick<DeviceNotification, 'id' | 'data'>;

/** Alarms that take the whole screen and ring until they are answered. */
export interface AlarmService {
  schedule(alarm: AlarmScreenRequest): Promise<void>;
  /** Those that are still to ring. */
  getScheduled(): Promise<HeldNotification[]>;
  /** Those that ring, or rang and were not answered. */
  getShown(): Promise<HeldAlarm[]>;
  /** Ends the sound too, when it rings. */
  cancel(id: string): Promise<void>;
  /** The alarm whose press started the app. */
  getInitial(): Promise<DeviceNotification | null>;
  onPressed(listener: (alarm: DeviceNotification) => void): () => void;
  onDelivered(listener: (alarm: DeviceNotification) => void): () => void;
}
