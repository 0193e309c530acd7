import { now } from '@/platform/clock';
import type { Id } from '../records';
import { createStoredMap } from '../stored-map';

/** When each occurrence was dismissed, in milliseconds. */
export type ReminderDismissals = Record<string, number>;

const KEPT_MS = 30 * 24 * 60 * 60 * 1000;

const dismissals = createStoredMap<number>(
  'vemra:reminder-dismissals:v1',
  (at) => Number(at) >= now() - KEPT_MS,
);

const occurrenceKey = (reminderId: Id | null | undefined, triggerAt: number | null | undefined) =>
  `${reminderId ?? ''}:${Number(triggerAt ?? 0)}`;

export const getReminderDismissals = (): Promise<ReminderDismissals> => dismissals.read();

export async function dismissReminderOccurrence(
  reminderId: Id | null | undefined,
  triggerAt: number | null | undefined,
): Promise<void> {
  if (!reminderId || triggerAt == null || !Number.isFinite(Number(triggerAt))) return;
  await dismissals.change(occurrenceKey(reminderId, triggerAt), now());
}

export const isReminderOccurrenceDismissed = (
  reminderDismissals: ReminderDismissals,
  reminderId: Id | null | undefined,
  triggerAt: number | null | undefined,
): boolean => Boolean(reminderDismissals[occurrenceKey(reminderId, triggerAt)]);
