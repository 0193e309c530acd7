import { type Env, secondsIn } from '../../env.ts';
import type { Content, Occurrence, OccurrencePart, Reminder } from '../../store/types.ts';
import { tell } from '../notices.ts';
import { Viewer } from '../viewer.ts';
import { dayIn, timesFrom } from './recurrence.ts';
import { isInTrash, sourceOf } from './source.ts';
import { ReminderState } from './states.ts';

// No timer runs. Reminders are brought up to date when somebody reads reminders or notifications, moves the date
// of a task, or puts something into the trash or restores it.

/** How far back a series that began long ago gets occurrences. */
const longestPast = 366 * secondsIn.day * 1000;

const notActed: OccurrencePart = { revision: 0, completedAt: null, snoozedUntil: null };

const partsOf = (people: string[], known: Occurrence['recipients'] = {}): Occurrence['recipients'] =>
  Object.fromEntries(people.map((id) => [id, known[id] ?? notActed]));

export const seriesOf = ({ startsAt, recurrence, timing }: Reminder) => ({
  start: Date.parse(startsAt ?? ''),
  ...recurrence,
  timeZone: timing.timeZone,
});

/** The stored occurrences, oldest first. */
export const occurrencesOf = (env: Env, reminder: Reminder): Occurrence[] =>
  env.data.occurrences.by('reminder', reminder.id).sort((a, b) => (a.at < b.at ? -1 : 1));

/** The source whose date and workspace the reminder follows; none once its creator can't see the source. */
function followedBy(env: Env, reminder: Reminder): Content | undefined {
  const source = sourceOf(env, reminder);
  return source && new Viewer(env.data, reminder.ownerId).hasPart(source) ? source : undefined;
}

/**
 * The workspace that the reminder belongs to now. It follows its source to another one, but a reminder for
 * other people does so only if its creator is a member there.
 */
function workspaceOf(env: Env, reminder: Reminder): string {
  const { audience, ownerId, workspaceId } = reminder;
  const next = followedBy(env, reminder)?.workspaceId ?? workspaceId;
  return audience.type === 'self' || new Viewer(env.data, ownerId).role(next) ? next : workspaceId;
}

/** The people in an audience now. Those who have left the workspace are not among them. */
export function audienceOf(env: Env, reminder: Reminder): string[] {
  const { audience, ownerId, workspaceId } = reminder;
  if (audience.type === 'self') return [ownerId];
  const members = env.data.members.by('workspace', workspaceId).map((row) => row.userId);
  return audience.type === 'all' ? members : members.filter((id) => audience.userIds.includes(id));
}

/** People who have left the workspace get no more reminders from it, except those they made themselves. */
export const receives = (viewer: Viewer, { recipients, ownerId, workspaceId }: Reminder) =>
  recipients.includes(viewer.userId) && (ownerId === viewer.userId || viewer.role(workspaceId) !== null);

export function startOf(env: Env, reminder: Reminder): string | null {
  const { mode, absolute, offsetMinutes } = reminder.timing;
  if (mode === 'absolute') return absolute;
  const source = followedBy(env, reminder);
  if (reminder.source && !source) return reminder.startsAt ?? null;
  const due = source?.kind === 'task' ? source.dueDate : null;
  const start = new Date(Date.parse(due ?? '') + offsetMinutes * 60_000);
  return Number.isNaN(start.getTime()) ? null : start.toISOString();
}

/**
 * Stores a new or changed reminder. What was done stays done, everybody is asked for the next time, and for one that
 * is over only who still had to do what it takes the place of.
 */
export function plan(env: Env, reminder: Reminder): Reminder {
  const before = env.data.reminders.get(reminder.id);
  env.data.reminders.put(reminder);
  const now = env.now();
  const isOver = (at: string) => Date.parse(at) <= now;
  const from = reminder.recurrence.frequency === 'once' ? 0 : now - longestPast;
  const times = timesUntilNext(reminder, from, now);
  // The next time, or the only one; and the one before it.
  const [next = '', last = ''] = times.slice(-2).reverse();
  const stored = occurrencesOf(env, reminder);
  // While a series is cancelled, its times pass without being stored.
  const hasNewTimes =
    !stored.some((row) => row.at === next) ||
    JSON.stringify(before && seriesOf(before)) !== JSON.stringify(seriesOf(reminder));

  const dayOf = (at: string) => dayIn(reminder.timing.timeZone, Date.parse(at));
  // What is due stays where it is if there is no new time on its day or since.
  const past = stored.filter((row) => isOver(row.at));
  const due = past.at(-1)?.at ?? '';
  const late = dayOf(last) < dayOf(due) && dayOf(due) < dayOf(next) ? due : last;

  const lastDone = new Map(
    reminder.recipients.map((id) => [id, past.findLast((row) => row.recipients[id]?.completedAt)?.at ?? '']),
  );

  const isAsked = (id: string, at: string, row?: Occurrence) => {
    if (!before) return true;
    if (at !== next && !hasNewTimes) return !!row?.recipients[id];
    // Nobody is asked for what was before something that they have done.
    if (at < lastDone.get(id)!) return false;
    if (at !== late) return at === next;
    const own = stored.filter((known) => known.recipients[id]);
    const replaced = own.findLast((known) => dayOf(known.at) <= dayOf(late));
    return !!replaced && new ReminderState(own, id, now).state(replaced) === 'pending';
  };
  for (const at of new Set([...stored.map((row) => row.at), ...times])) {
    const row = stored.find((known) => known.at === at);
    const done = Object.keys(row?.recipients ?? {}).filter((id) => row?.recipients[id]?.completedAt);
    const people = [...done, ...reminder.recipients.filter((id) => isAsked(id, at, row))];
    if (people.length > 0 && (at === next || isOver(at))) {
      const recipients = partsOf(people, row?.recipients);
      const fresh = { id: env.id(), reminderId: reminder.id, at, isDue: isOver(at) };
      env.data.occurrences.put({ ...(row ?? fresh), recipients });
    } else if (row) env.data.occurrences.delete(row.id);
  }
  return reminder;
}

/**
 * Stores a changed record. Reminders follow a task's new date at once, not only when somebody reads them
 * next. Before that, people are notified of those that were due by the old date, or before the record went into
 * the trash. What has come due in there is passed over before the record is restored.
 */
export function putInStep(env: Env, before: Content, after: Content) {
  const isMoved = before.kind === 'task' && after.kind === 'task' && before.dueDate !== after.dueDate;
  const changesTrash = !before.deletedAt !== !after.deletedAt;
  if (isMoved) settleReminders(env);
  else if (changesTrash) settleReminders(env, (reminder) => isAbout(env, reminder, before));
  env.data.put(after);
  if (isMoved) settleReminders(env);
}

const isAbout = (env: Env, { source }: Reminder, { id }: Content): boolean =>
  !!source && (source.id === id || env.data.tasks.get(source.id)?.projectId === id);

/** Cancels reminders whose source is gone, moves those with a new date, and notifies of those now due. */
export function settleReminders(env: Env, isMeant: (reminder: Reminder) => boolean = () => true) {
  for (const reminder of env.data.reminders.all()) {
    if (!reminder.cancelledAt && isMeant(reminder)) settle(env, reminder);
  }
}

/** It is for others, and whoever made it has left their workspace: nobody else could cancel it. */
const hasLostOwner = ({ data }: Env, { audience, ownerId, workspaceId }: Reminder) =>
  audience.type !== 'self' &&
  !data.members.by('user', ownerId).some((row) => row.workspaceId === workspaceId);

function settle(env: Env, reminder: Reminder) {
  const source = sourceOf(env, reminder);
  if ((reminder.source && !source) || hasLostOwner(env, reminder)) {
    const at = env.stamp(reminder.updatedAt);
    env.data.reminders.put({ ...reminder, cancelledAt: at, updatedAt: at });
    return;
  }
  const now = env.now();
  const last = occurrencesOf(env, reminder).at(-1);
  const next = last && !last.isDue && Date.parse(last.at) <= now ? last : undefined;
  if (isInTrash(env, reminder)) {
    if (next) passOver(env, reminder, next, now);
    return;
  }
  const startsAt = startOf(env, reminder);
  const workspaceId = workspaceOf(env, reminder);
  if (startsAt !== reminder.startsAt || workspaceId !== reminder.workspaceId) {
    const moved = { ...reminder, startsAt, workspaceId, updatedAt: env.stamp(reminder.updatedAt) };
    plan(env, { ...moved, recipients: audienceOf(env, moved) });
    return;
  }
  if (next) fallDue(env, reminder, next, now);
}

/**
 * An occurrence has come due in the trash: a series goes on with its next one. Any other reminder waits, since what was
 * put there by mistake is soon restored. After a day, nobody is notified of it any more.
 */
function passOver(env: Env, reminder: Reminder, occurrence: Occurrence, now: number) {
  const [at] = timesUntilNext(reminder, now + 1, now);
  if (at) env.data.occurrences.put({ ...occurrence, at, recipients: partsOf(reminder.recipients) });
  else if (Date.parse(occurrence.at) < now - secondsIn.day * 1000)
    env.data.occurrences.put({ ...occurrence, isDue: true });
}

/** The next occurrence is due: stores the one after it, and notifies people of the latest one that is due. */
function fallDue(env: Env, reminder: Reminder, next: Occurrence, now: number) {
  const isDynamic = reminder.audience.membershipPolicy === 'dynamic';
  const recipients = isDynamic ? audienceOf(env, reminder) : reminder.recipients;
  const current = isDynamic ? env.data.reminders.put({ ...reminder, recipients }) : reminder;
  env.data.occurrences.put({ ...next, isDue: true, recipients: partsOf(recipients, next.recipients) });
  if (current.recurrence.frequency !== 'once') {
    const from = Math.max(Date.parse(next.at) + 1, now - longestPast);
    for (const at of timesUntilNext(current, from, now)) addOccurrence(env, current, at, now);
  }
  const due = occurrencesOf(env, current).findLast((row) => row.isDue);
  if (due) tellRecipients(env, current, due);
}

function tellRecipients(env: Env, reminder: Reminder, due: Occurrence) {
  const [first] = timesFrom(seriesOf(reminder), 0);
  // The first time, the creator's phone rings by itself (`listedBy` in the app), so they aren't notified. But
  // if the time depends on a task's date, the phone leaves the first time to the server too.
  const rings = reminder.timing.mode === 'absolute' && first === Date.parse(due.at) ? reminder.ownerId : null;
  const isTold = (id: string) => id !== rings && !due.recipients[id]?.completedAt;
  const people = Object.keys(due.recipients).filter(
    (id) => isTold(id) && receives(new Viewer(env.data, id), reminder),
  );
  tell(env, people, {
    type: 'reminder',
    title: reminder.title,
    body: reminder.description || 'Your reminder is due.',
    data: { reminderId: reminder.id },
  });
}

function timesUntilNext(reminder: Reminder, from: number, now: number): string[] {
  const times: string[] = [];
  if (!reminder.startsAt) return times;
  for (const time of timesFrom(seriesOf(reminder), from)) {
    times.push(new Date(time).toISOString());
    if (time > now) break;
  }
  return times;
}

function addOccurrence(env: Env, reminder: Reminder, at: string, now: number) {
  const isDue = Date.parse(at) <= now;
  const recipients = partsOf(reminder.recipients);
  env.data.occurrences.put({ id: env.id(), reminderId: reminder.id, at, isDue, recipients });
}
