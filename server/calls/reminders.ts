import type { Api, Call } from '../calls.ts';
import { rangeOf, showReminder } from '../records/reminder.ts';
import { againstRule, forbidden, gone, unreadable } from '../refusals.ts';
import { nextRevision, refuseStale } from '../repeats.ts';
import { hasLostWorkspace, workspaceRevoked } from '../rules/records.ts';
import { canSee, findReminder } from '../rules/reminders/access.ts';
import { readReminder, readSource } from '../rules/reminders/fields.ts';
import { audienceOf, plan, receives, settleReminders, startOf } from '../rules/reminders/planning.ts';
import { isInTrash } from '../rules/reminders/source.ts';
import { scopeOf } from '../rules/scope.ts';
import type { Reminder } from '../store/types.ts';

const path = '/api/reminders/:reminderId';

export function reminderCalls(api: Api) {
  api.get('/api/reminders', list);
  api.get(path, (call) => showReminder(call, findReminder(call)));
  api.on('POST', '/api/reminders', create, { keyInBody: true });
  api.on('PATCH', path, change, { keyInBody: true });
  api.delete(path, cancel);
}

/**
 * Reminders that weren't cancelled, and whose source isn't in the trash: active ones first, then by time. The
 * order matters: to find those that are due, the app reads only the first hundred (`due-check.ts`).
 */
export function remindersIn(call: Call) {
  settleReminders(call.env);
  const workspaceId = scopeOf(call);
  const shown = call.env.data.reminders
    .by('person', call.user.id)
    .filter((row) => !row.cancelledAt && canSee(call, row) && !isInTrash(call.env, row))
    .filter((row) => !workspaceId || row.workspaceId === workspaceId)
    .map((row) => showReminder(call, row));
  const rank = ({ status, scheduledAt }: (typeof shown)[number]) =>
    `${status === 'active' ? 0 : 1}${scheduledAt ?? '~'}`;
  return shown.sort((a, b) => (rank(a) < rank(b) ? -1 : 1));
}

function list(call: Call) {
  const { from, to, assignedToMe, limit } = call.query;
  const rowOf = (id: string) => call.env.data.reminders.get(id) as Reminder;
  let items: (ReturnType<typeof showReminder> & { rangeOccurrences?: object[] })[] = remindersIn(call);
  if (assignedToMe === 'true') items = items.filter(({ _id }) => receives(call.viewer, rowOf(_id)));
  if (from && to) {
    const range = [Date.parse(from), Date.parse(to)] as const;
    if (range.some(Number.isNaN)) throw unreadable('The time asked for could not be read.');
    items = items
      .map((item) => ({ ...item, rangeOccurrences: rangeOf(call, rowOf(item._id), ...range) }))
      .filter(({ rangeOccurrences }) => rangeOccurrences.length > 0);
  }
  return { items: items.slice(0, Math.max(1, Number(limit) || 100)) };
}

const newReminder = {
  description: '',
  source: null,
  recurrence: { frequency: 'once', interval: 1 },
  alerts: { type: 'notification', offsetsMinutes: [0], allowSnooze: true },
  audience: { type: 'self', userIds: [], membershipPolicy: 'fixed' },
  completionMode: 'individual',
} as const;

function create(call: Call) {
  const { env, user, body } = call;
  const fields = readReminder(call);
  const title = fields.title ?? body.needText('title');
  if (!fields.timing) throw unreadable('Please choose when you want to be reminded.');
  const at = env.stamp();
  const reminder = {
    ...newReminder,
    ...fields,
    ...(readSource(call) ?? { source: null, workspaceId: workspaceOf(call) }),
    id: env.id(),
    ...nextRevision(call),
    ownerId: user.id,
    title,
    createdAt: at,
    updatedAt: at,
    cancelledAt: null,
  } as Reminder;
  return showReminder(call, store(call, reminder));
}

function workspaceOf({ body, viewer, env }: Call): string {
  const workspaceId = body.reference('workspaceId');
  if (!workspaceId) return viewer.personalWorkspace().id;
  if (!env.data.workspaces.get(workspaceId)) throw gone('workspace');
  if (viewer.role(workspaceId)) return workspaceId;
  throw hasLostWorkspace(viewer, workspaceId) ? workspaceRevoked() : forbidden();
}

function change(call: Call) {
  const { env } = call;
  const reminder = findReminder(call, true);
  refuseStale(call, reminder, () => showReminder(call, reminder));
  const changed: Reminder = {
    ...reminder,
    ...readReminder(call, reminder),
    ...nextRevision(call, reminder),
    updatedAt: env.stamp(reminder.updatedAt),
    // Changing a cancelled reminder activates it again.
    cancelledAt: null,
  };
  return showReminder(call, store(call, changed, reminder));
}

function store(call: Call, reminder: Reminder, before?: Reminder): Reminder {
  const { env, viewer } = call;
  if (reminder.audience.type !== 'self' && !viewer.role(reminder.workspaceId)) {
    throw againstRule('Only members of a workspace can remind the others in it.');
  }
  // It would never ring.
  if (isInTrash(env, reminder)) throw againstRule('What this reminder is about lies in the trash.');
  const isSameAudience = JSON.stringify(before?.audience) === JSON.stringify(reminder.audience);
  const isFixed = isSameAudience && reminder.audience.membershipPolicy === 'fixed';
  const recipients = before && isFixed ? before.recipients : audienceOf(env, reminder);
  if (recipients.length === 0) throw againstRule('Please choose who is to be reminded.');
  return plan(env, { ...reminder, recipients, startsAt: startOf(env, reminder) });
}

function cancel(call: Call) {
  const { env } = call;
  const reminder = findReminder(call, true);
  refuseStale(call, reminder, () => showReminder(call, reminder));
  if (reminder.cancelledAt) return showReminder(call, reminder);
  const at = env.stamp(reminder.updatedAt);
  const cancelled = { ...reminder, ...nextRevision(call, reminder), updatedAt: at, cancelledAt: at };
  return showReminder(call, env.data.reminders.put(cancelled));
}
