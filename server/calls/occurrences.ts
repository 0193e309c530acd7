import type { Api, Call } from '../calls.ts';
import { progressOf, showOccurrence, showOccurrences, statesOf } from '../records/reminder.ts';
import { againstRule, conflict, forbidden, gone, unreadable } from '../refusals.ts';
import { findReminder } from '../rules/reminders/access.ts';
import { isInTrash } from '../rules/reminders/source.ts';
import type { OccurrencePart } from '../store/types.ts';

const path = '/api/reminders/:reminderId';

export function occurrenceCalls(api: Api) {
  api.get(`${path}/occurrences`, (call) => ({
    items: showOccurrences(call, findReminder(call), Math.max(1, Number(call.query.limit) || 50)),
  }));
  api.get(`${path}/progress`, (call) => ({ data: progressOf(call, findReminder(call)) }));
  api.post(`${path}/occurrences/:occurrenceId/complete`, complete);
  api.post(`${path}/occurrences/:occurrenceId/snooze`, snooze);
}

/** The occurrence in the path with the caller's part in it; refused unless it is still open. */
function findOpen(call: Call) {
  const { env, user, params, body } = call;
  const reminder = findReminder(call);
  const { rows, states } = statesOf(call, reminder);
  const occurrence = rows.find((row) => row.id === params.occurrenceId);
  if (!occurrence || reminder.cancelledAt || isInTrash(env, reminder)) throw gone('reminder');
  const part = occurrence.recipients[user.id];
  if (!part) throw forbidden('This reminder is for others.');
  if (part.completedAt) throw conflict('OCCURRENCE_ALREADY_COMPLETED', 'This was completed already.');
  const revision = body.number('revision');
  if (revision != null && revision !== part.revision) {
    throw conflict('REVISION_CONFLICT', 'This reminder was changed elsewhere in the meantime.');
  }
  if (states.state(occurrence) === 'missed') {
    throw againstRule('Too much time has passed since this reminder.', 'OCCURRENCE_MISSED');
  }
  return { reminder, occurrence, part };
}

function complete(call: Call) {
  const { env, user } = call;
  const { reminder, occurrence } = findOpen(call);
  const completedAt = env.stamp();
  const recipients = { ...occurrence.recipients };
  const isShared = reminder.completionMode === 'shared';
  for (const [id, part] of Object.entries(recipients)) {
    if (id === user.id || isShared) recipients[id] = { ...part, revision: part.revision + 1, completedAt };
  }
  return showOccurrence(call, reminder, env.data.occurrences.put({ ...occurrence, recipients }));
}

function snooze(call: Call) {
  const { env, user, body } = call;
  const { reminder, occurrence, part } = findOpen(call);
  const snoozedUntil = body.date('snoozedUntil');
  if (!snoozedUntil) throw unreadable('Please say until when the reminder is put off.');
  if (!reminder.alerts.allowSnooze) throw againstRule('This reminder can not be put off.');
  const own: OccurrencePart = { ...part, revision: part.revision + 1, snoozedUntil };
  const recipients = { ...occurrence.recipients, [user.id]: own };
  return showOccurrence(call, reminder, env.data.occurrences.put({ ...occurrence, recipients }));
}
