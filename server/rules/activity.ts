import type { Call } from '../calls.ts';
import type { Data } from '../store/data.ts';
import type { Action, Activity, Change, Content } from '../store/types.ts';
import { differences, isSame, nameOf } from './changes.ts';
import { containerOf } from './viewer.ts';

/** Autosaves within this time become one entry. */
const mergeMinutes = 5;
/** An entry with this many changes takes no more: all of it is written again each time. */
const mostChanges = 1000;
/** In characters, for one entry. Whoever opens a list's activity gets many of them at once. */
const mostText = 4_000_000;

export function recordActivity(
  call: Call,
  action: Action,
  before: Content | null,
  after: Content,
  extra?: Change[],
) {
  const { env, user } = call;
  const at = after.updatedAt;
  const changes = before ? differences(env.data, before, after).map((change) => ({ ...change, at })) : [];
  changes.push(...(extra ?? []));
  if (action === 'updated') {
    if (changes.length === 0) return;
    const last = env.data.activities.by('resource', after.id).at(-1);
    if (last && canMerge(last, user.id, at)) {
      const all = withinLimit(merged(last.changes, changes));
      if (all.length === 0) env.data.activities.delete(last.id);
      else env.data.activities.put({ ...last, subject: nameOf(after), changes: all, updatedAt: at });
      return;
    }
  }
  env.data.activities.put({
    id: env.id(),
    action,
    actorId: user.id,
    kind: after.kind,
    resourceId: after.id,
    subject: nameOf(after),
    changes: withinLimit(changes),
    places: placesOf(env.data, after),
    createdAt: at,
    updatedAt: at,
  });
}

/** Without the changes that there is no room for. */
function withinLimit(changes: Change[]): Change[] {
  let size = 0;
  return changes.filter((change) => {
    if (size <= mostText) size += JSON.stringify(change).length;
    return size <= mostText;
  });
}

function canMerge(last: Activity, userId: string, at: string): boolean {
  const age = Date.parse(at) - Date.parse(last.createdAt);
  const hasRoom = last.changes.length < mostChanges;
  return last.action === 'updated' && last.actorId === userId && age < mergeMinutes * 60_000 && hasRoom;
}

/**
 * Joins the changes of two entries: one for each field, with its earliest `before`, and one for each added
 * item. Changes that were undone vanish, except those that have no `before`: ticks and the text of a note.
 */
function merged(old: Change[], fresh: Change[]): Change[] {
  const changes = [...old];
  const places = new Map(old.map(({ field }, place) => [field, place]));
  for (const change of fresh) {
    const place = change.field === 'added' ? undefined : places.get(change.field);
    const first = place === undefined ? undefined : changes[place];
    if (first) changes[place as number] = { ...change, before: first.before };
    else changes.push(change);
  }
  return changes.filter(({ before, after }) => before === undefined || !isSame(before, after));
}

export const lookId = (userId: string, recordId: string) => `${userId}/${recordId}`;

/** The tasks and the project above a record. */
export function placesOf(data: Data, record: Content): string[] {
  const container = containerOf(data, record);
  return container ? [container.id, ...placesOf(data, container)] : [];
}
