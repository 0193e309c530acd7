import type { DeviceNotification, HeldNotification } from './notification-service';

export type AlarmScreenRequest = {
  /** Replaces the scheduled alarm with the same id. */
  id: string;
  title: string;
  body: string;
  /** Alarms can carry only text. */
  data: Record<string, string>;
  /** In milliseconds. */
  at: number;
  channelId: string;
};

export type HeldAlarm = Pick<DeviceNotification, 'id' | 'data'>;

/** Alarms that take the whole screen and ring until they are answered. */
export interface AlarmService {
  schedule(alarm: AlarmScreenRequest): Promise<void>;
  /** Alarms that are still to ring. */
  getScheduled(): Promise<HeldNotification[]>;
  /** Alarms that are ringing, or rang and were not answered. */
  getShown(): Promise<HeldAlarm[]>;
  /** Also stops the sound of a ringing alarm. */
  cancel(id: string): Promise<void>;
  /** The alarm whose press started the app. A later start may report it again. */
  getInitial(): Promise<DeviceNotification | null>;
  onPressed(listener: (alarm: DeviceNotification) => void): () => void;
  onDelivered(listener: (alarm: DeviceNotification) => void): () => void;
}
