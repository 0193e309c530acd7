import type { Reminder } from '@/data/api';
import type { Id } from '@/data/records';
import {
  changeAlerts,
  type OccurrenceOutcome,
  saveReminderSnooze,
  silenceAlarm,
  snoozeOnServer,
} from '@/data/reminders';
import { invalidateReminders } from '@/data/resource-caches';
import { now } from '@/platform/clock';
import { type AlertAbout, alertTimes, type Ringing, scheduleSnoozedReminderNotification } from './alerts';

export const SNOOZE_MINUTES = 15;
export const snoozeEnd = (): number => now() + SNOOZE_MINUTES * 60_000;

/** This device keeps quiet about a reminder until then. */
export async function snoozeOnDevice(reminder: Ringing, end: number, about: AlertAbout): Promise<void> {
  // In one turn: only what is stored tells that this alert was put off, and has to stay.
  await changeAlerts(async () => {
    await scheduleSnoozedReminderNotification(reminder, end, about).catch(() => undefined);
    await saveReminderSnooze(reminder._id, new Date(end).toISOString());
  });
  void silenceAlarm(reminder._id);
  invalidateReminders();
}

/** Puts off what was due at that time by 15 minutes. Fails, and changes nothing, where the server can't be told. */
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
