/*
 * Puts this device's scheduled notifications and alarms into one form, so that callers can compare
 * their times and cancel them without knowing which service holds them. Alerts that carry no
 * reminder id are left out.
 */
import type { AlarmService } from '@/platform/alerts/alarm-service';
import { loadAlarms } from '@/platform/alerts/alarms';
import type { HeldNotification, NotificationService } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';

/** A scheduled alert of a reminder on this device. */
export type HeldAlert = HeldNotification & {
  /** In milliseconds. */
  at: number;
  cancel: () => Promise<void>;
};

async function heldBy(service: NotificationService | AlarmService | null): Promise<HeldAlert[]> {
  if (!service) return [];
  const held = (await service.getScheduled()).filter(({ data }) => data.reminderId);
  // A missing `triggerAt` gives NaN, which equals no time that a caller compares it with.
  return held.map((alert) => ({
    ...alert,
    at: Number(alert.data.triggerAt),
    cancel: () => service.cancel(alert.id),
  }));
}

export const heldNotifications = async (): Promise<HeldAlert[]> => heldBy(await getNotificationsModule());
export const heldAlarms = async (): Promise<HeldAlert[]> => heldBy(await loadAlarms());

/**
 * Rejects if either service fails, even when the other has answered.
 */
export const heldAlerts = async (): Promise<HeldAlert[]> =>
  (await Promise.all([heldNotifications(), heldAlarms()])).flat();
