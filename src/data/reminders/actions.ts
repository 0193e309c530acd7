import { api, type ReminderOccurrence } from '../api';
import { markReminderRead } from '../badges';
import { codeOf } from '../connection/failure';
import type { Id, IsoTime } from '../records';
import { invalidateReminders } from '../resource-caches';
import { endReminderAlerts } from './alerts';
import {
  isActionable,
  occurrenceNear,
  occurrenceState,
  recipientRevision,
  withOccurrence,
} from './occurrences';

/** What became of the occurrence that an action was meant for. */
export type OccurrenceOutcome = 'completed' | 'snoozed' | 'nothingOpen';

async function completeOnServer(reminderId: Id, occurrence: ReminderOccurrence): Promise<void> {
  try {
    await api.completeReminderOccurrence(reminderId, occurrence._id, recipientRevision(occurrence));
  } catch (error) {
    if (codeOf(error) !== 'OCCURRENCE_ALREADY_COMPLETED') throw error;
  }
}

/** The occurrence is done: ends its alerts on this device and its notifications, and makes the lists reload. */
async function settle(reminderId: Id, { scheduledAt }: ReminderOccurrence): Promise<'completed'> {
  markReminderRead(reminderId).catch(() => undefined);
  await endReminderAlerts(reminderId, Date.parse(scheduledAt));
  invalidateReminders();
  return 'completed';
}

/** Completes an occurrence that is on the screen. */
export async function completeOccurrence(reminderId: Id, occurrence: ReminderOccurrence): Promise<void> {
  await completeOnServer(reminderId, occurrence);
  await settle(reminderId, occurrence);
}

/** Acts only on the occurrence that was due at `dueAt`. One that was done elsewhere counts as completed. */
async function actOn(
  reminderId: Id,
  dueAt: number,
  occurrenceId: Id | undefined,
  act: (occurrence: ReminderOccurrence) => Promise<OccurrenceOutcome>,
): Promise<OccurrenceOutcome> {
  const pick = wanted(dueAt, occurrenceId);
  const outcome = await withOccurrence<OccurrenceOutcome>(reminderId, pick, async (occurrence) => {
    if (occurrenceState(occurrence) === 'completed') return settle(reminderId, occurrence);
    return isActionable(occurrence) ? act(occurrence) : 'nothingOpen';
  });
  return outcome ?? 'nothingOpen';
}

export const completeReminder = (reminderId: Id, dueAt: number, occurrenceId?: Id) =>
  actOn(reminderId, dueAt, occurrenceId, async (occurrence) => {
    await completeOnServer(reminderId, occurrence);
    return settle(reminderId, occurrence);
  });

/** Snoozes the occurrence that was due at `dueAt`, on the server only. */
export const snoozeOnServer = (
  reminderId: Id,
  dueAt: number,
  snoozedUntil: IsoTime,
  occurrenceId?: Id,
): Promise<OccurrenceOutcome> =>
  actOn(reminderId, dueAt, occurrenceId, async (occurrence) => {
    const body = { revision: recipientRevision(occurrence), snoozedUntil };
    await api.snoozeReminderOccurrence(reminderId, occurrence._id, body, { suppressErrorLog: true });
    return 'snoozed';
  });

/** Finds the occurrence, by its id if known: once a reminder was moved, another may be closer to `dueAt`. */
const wanted = (dueAt: number, id?: Id) => (occurrences: ReminderOccurrence[]) =>
  id ? (occurrences.find(({ _id }) => String(_id) === id) ?? null) : occurrenceNear(occurrences, dueAt);
