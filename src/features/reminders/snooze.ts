import type { Reminder } from '@/data/api';
import { markReminderRead } from '@/data/badges';
import type { Id } from '@/data/records';
import {
  changeAlerts,
  type OccurrenceOutcome,
  removeShownAlerts,
  saveReminderSnooze,
  snoozeOnServer,
} from '@/data/reminders';
import { invalidateReminders } from '@/data/resource-caches';
import { now } from '@/platform/clock';
import { type AlertAbout, alertTimes, type Ringing, scheduleSnoozedReminderNotification } from './alerts';

export const SNOOZE_MINUTES = 15;
export const snoozeEnd = (): number => now() + SNOOZE_MINUTES * 60_000;

/** Silences a reminder on this device until `end`. */
export async function snoozeOnDevice(reminder: Ringing, end: number, about: AlertAbout): Promise<void> {
  // Both in one `changeAlerts`: a check between them would find no snooze stored, and cancel this alert.
  await changeAlerts(async () => {
    await scheduleSnoozedReminderNotification(reminder, end, about).catch(() => undefined);
    await saveReminderSnooze(reminder._id, new Date(end).toISOString());
  });
  void removeShownAlerts(reminder._id);
  markReminderRead(reminder._id).catch(() => undefined);
  invalidateReminders();
}

/** Snoozes the occurrence of `dueAt` by 15 minutes. Fails without any change if the server doesn't accept. */
export async function snoozeReminder(
  reminder: Reminder,
  dueAt: number,
  occurrenceId?: Id,
): Promise<OccurrenceOutcome> {
  const end = snoozeEnd();
  const outcome = await snoozeOnServer(reminder._id, dueAt, new Date(end).toISOString(), occurrenceId);
  if (outcome !== 'snoozed') return outcome;
  const rung = alertTimes(reminder)?.triggers.filter((at) => at <= now()) ?? [];
  const snoozedFrom = rung.length > 0 ? Math.max(...rung) : undefined;
  await snoozeOnDevice(reminder, end, { occurrenceAt: dueAt, snoozedFrom });
  return outcome;
}
