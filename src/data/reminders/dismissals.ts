/*
 * Remembers for 30 days which occurrences the user has dismissed, so that callers can load the
 * whole map once and then test many occurrences without waiting.
 */
import { now } from '@/platform/clock';
import type { Id } from '../records';
import { createStoredMap } from '../stored-map';

/** When each occurrence was dismissed, in milliseconds. */
export type ReminderDismissals = Record<string, number>;

const KEPT_MS = 30 * 24 * 60 * 60 * 1000;

const dismissals = createStoredMap<number>('vemra:reminder-dismissals:v1', (at) => at >= now() - KEPT_MS);

/**
 * The time must match to the millisecond; unlike `isSameOccurrence`, nothing near it counts.
 */
const occurrenceKey = (reminderId: Id, triggerAt: number | undefined) => `${reminderId}:${triggerAt}`;

export const getReminderDismissals = (): Promise<ReminderDismissals> => dismissals.read();

export async function dismissReminderOccurrence(
  reminderId: Id,
  triggerAt: number | undefined,
): Promise<void> {
  // Without this, a missing time would be stored under a key like "a:undefined".
  if (!reminderId || !Number.isFinite(triggerAt)) return;
  await dismissals.change(occurrenceKey(reminderId, triggerAt), now());
}

export const isReminderOccurrenceDismissed = (
  reminderDismissals: ReminderDismissals,
  reminderId: Id,
  triggerAt: number,
): boolean => occurrenceKey(reminderId, triggerAt) in reminderDismissals;
