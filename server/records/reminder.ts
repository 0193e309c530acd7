/*
 * Shows reminders and their occurrences to one caller. The work starts with `statesOf`, which
 * drops the occurrences that do not concern the caller and wraps the others in a `ReminderState`.
 * The other functions ask that object for the current occurrence and for the state of a row.
 * `rangeOf` also adds occurrences that are not stored yet, computed from the recurrence.
 */
import type { Call } from '../calls.ts';
import { occurrencesOf, seriesOf } from '../rules/reminders/planning.ts';
import { timesFrom } from '../rules/reminders/recurrence.ts';
import { isInTrash, sourceOf } from '../rules/reminders/source.ts';
import { ReminderState } from '../rules/reminders/states.ts';
import type { Occurrence, Reminder } from '../store/types.ts';

/** `rangeOf` adds future occurrences only until its answer has this many. */
const mostProjections = 400;

/** The stored occurrences that concern the caller, with their states. */
export const statesOf = ({ env, user }: Call, reminder: Reminder) => {
  // Whoever was added later has nothing to do with what was before.
  const isLeftOut = ({ recipients }: Occurrence) =>
    reminder.recipients.includes(user.id) && !(user.id in recipients);
  // A caller who is not among the reminder's recipients, such as an owner who reminds only others,
  // keeps all rows, since `isLeftOut` is false for them.
  const rows = occurrencesOf(env, reminder).filter((row) => !isLeftOut(row));
  return { rows, states: new ReminderState(rows, user.id, env.now()) };
};

export function showReminder(call: Call, reminder: Reminder) {
  const { states } = statesOf(call, reminder);
  const current = states.current();
  // This goes by the people of the current occurrence, not by the reminder's own list. Without a
  // current occurrence it is false, and the key `myStatus` is then absent rather than null.
  const isRecipient = current !== undefined && call.user.id in current.recipients;
  const source = sourceOf(call.env, reminder);
  const projectId = source && (source.kind === 'project' ? source.id : source.projectId);
  const { mode, absolute, offsetMinutes, timeZone } = reminder.timing;
  const isRelative = mode === 'sourceRelative';
  return {
    _id: reminder.id,
    __v: reminder.revision,
    workspaceId: reminder.workspaceId,
    title: reminder.title,
    description: reminder.description,
    status: statusOf(reminder, states),
    ...(isRecipient ? { myStatus: states.state(current) } : {}),
    isOverdue: isRecipient && states.isOverdue(current),
    nextOccurrenceAt: reminder.cancelledAt ? null : states.nextAt(),
    scheduledAt: current?.at ?? null,
    timing: {
      mode,
      absolute,
      sourceRelative: isRelative ? { dateField: 'dueDate', offsetMinutes } : null,
      timeZoneMode: 'fixed',
      timeZone,
    },
    recurrence: reminder.recurrence,
    alerts: reminder.alerts,
    audience: reminder.audience,
    completionMode: reminder.completionMode,
    source: reminder.source,
    ...(projectId ? { projectId } : {}),
    ...countsOf(reminder, current),
    createdByUserId: reminder.ownerId,
    effectivePermissions: reminder.ownerId === call.user.id ? ['view', 'edit', 'delete'] : ['view'],
    createdAt: reminder.createdAt,
    updatedAt: reminder.updatedAt,
  };
}

/** How many people the reminder is for, and how many of them have completed this occurrence. */
function countsOf(reminder: Reminder, occurrence: Occurrence | undefined) {
  // An occurrence brings its own recipients, who may differ from the reminder's present list.
  // Three of them, one being done, give 3 and 1. Without an occurrence the reminder's list is
  // counted and nobody has completed.
  const parts = occurrence && Object.values(occurrence.recipients);
  return {
    recipientCount: parts?.length ?? reminder.recipients.length,
    completedCount: parts?.filter((part) => part.completedAt).length ?? 0,
  };
}

/** Only a reminder without a recurrence ends by itself. */
function statusOf({ cancelledAt, recurrence }: Reminder, states: ReminderState) {
  if (cancelledAt) return 'cancelled';
  // A recurring reminder stays active until it is cancelled. One that happens once is completed
  // only when it has a current occurrence and nothing open is left.
  return recurrence.frequency !== 'once' || states.hasOpen() || !states.current() ? 'active' : 'completed';
}

export function showOccurrence(call: Call, reminder: Reminder, row: Occurrence) {
  const { states } = statesOf(call, reminder);
  return occurrenceOf(call, reminder, states, row);
}

/** The latest occurrences, oldest first. */
export function showOccurrences(call: Call, reminder: Reminder, limit: number) {
  const { rows, states } = statesOf(call, reminder);
  // The rows were filtered before this cut, so a limit of 5 gives the last five that concern the
  // caller. The limit must be at least 1, since `slice(-0)` returns all rows.
  return rows.slice(-limit).map((row) => occurrenceOf(call, reminder, states, row));
}

function occurrenceOf(call: Call, reminder: Reminder, states: ReminderState, row: Occurrence) {
  const part = row.recipients[call.user.id];
  const isActive = !reminder.cancelledAt && !isInTrash(call.env, reminder);
  // Completing needs a reminder that is neither cancelled nor in the trash, a caller who receives
  // this very occurrence, and a state that is still pending. Snoozing needs all of this and the
  // permission in the alerts.
  const canComplete = isActive && part !== undefined && states.state(row) === 'pending';
  return {
    _id: row.id,
    scheduledAt: row.at,
    effectiveStatus: states.state(row),
    sharedStatus: states.shared(row),
    canComplete,
    canSnooze: canComplete && reminder.alerts.allowSnooze,
    myRecipient: part
      ? { snoozedUntil: part.snoozedUntil, scheduledAt: row.at, revision: part.revision }
      : null,
  };
}

/** How many of those who receive the current occurrence are done with it. */
export function progressOf(call: Call, reminder: Reminder) {
  // Without a current occurrence both counts are 0. With four recipients of whom one is done they
  // are 1 and 3.
  const parts = Object.values(statesOf(call, reminder).states.current()?.recipients ?? {});
  const completed = parts.filter((part) => part.completedAt).length;
  return [
    { _id: 'completed', count: completed },
    { _id: 'pending', count: parts.length - completed },
  ];
}

/** The occurrences between two times: the stored ones, then those computed from the recurrence. */
export function rangeOf(call: Call, reminder: Reminder, from: number, to: number) {
  const { rows, states } = statesOf(call, reminder);
  // Both ends belong to the range.
  const isWithin = (time: number) => time >= from && time <= to;
  const stored = rows
    .filter((row) => isWithin(Date.parse(row.at)))
    .map((row) => ({
      id: row.id,
      at: row.at,
      status: states.state(row) as string,
      projected: false,
      ...countsOf(reminder, row),
    }));
  const last = rows.at(-1);
  // The projection continues from the last stored row, so without one there is nothing to add, and
  // a reminder that happens once has no further times.
  if (!last || reminder.recurrence.frequency === 'once') return stored;
  // Starting a millisecond after the last stored occurrence keeps it from being listed twice. If
  // that one is at 1000 and `from` is 500, the search begins at 1001; if `from` is 5000, it begins
  // there.
  for (const time of timesFrom(seriesOf(reminder), Math.max(from, Date.parse(last.at) + 1))) {
    // This test ends the loop even if the recurrence itself has no end. Stored rows use up the
    // limit too: 390 of them leave room for 10 projected ones, but stored rows themselves are not
    // cut.
    if (time > to || stored.length >= mostProjections) break;
    const at = new Date(time).toISOString();
    const counts = countsOf(reminder, undefined);
    // No row exists yet, so the id is made from the time, and the same occurrence gets the same id
    // in each call.
    stored.push({ id: `at-${time}`, at, status: 'pending', projected: true, ...counts });
  }
  return stored;
}
