/*
 * Finds what differs between two states of a record, for the list of activity. `valuesOf` turns
 * each state into flat values, with names in place of ids where they are found, and `differences`
 * compares these field by field. Checklists also have their items compared in `itemDifferences`.
 * Both states are read against the same data, so the new name of a team or workspace is not by
 * itself a difference.
 */
import type activity from '../../src/i18n/dictionaries/en/activity.json';
import type { Data } from '../store/data.ts';
import type { Change, Checklist, Content, Item, Linked, Note } from '../store/types.ts';

type Difference = Omit<Change, 'at'>;
/** By the names that the list of activity has words for. */
type Values = Partial<Record<keyof typeof activity.fields, unknown>>;
/** All that people write in a note, two fields of it under other names. */
type NoteValues = Values &
  Record<Exclude<keyof Note, keyof Linked | 'kind' | 'richContent' | 'drawingData'>, unknown>;

export const nameOf = (record: Content): string =>
  record.kind === 'project' ? record.name : record.kind === 'checklist' ? record.fileName : record.title;

/** What changed between two states of a record, with the field names of the activity list. */
export function differences(data: Data, before: Content, after: Content): Difference[] {
  const old = new Map(Object.entries(valuesOf(data, before)));
  const found: Difference[] = [];
  // Only the fields of `after` are walked. Two states of one kind have the same keys, so none is
  // missed.
  for (const [field, value] of Object.entries(valuesOf(data, after))) {
    if (isSame(old.get(field), value)) continue;
    // For the text of a note only the fact of the change is kept, without the old and new text.
    found.push(field === 'content' ? { field } : { field, before: old.get(field), after: value });
  }
  if (before.kind === 'checklist' && after.kind === 'checklist')
    found.push(...itemDifferences(before, after));
  return found;
}

function valuesOf(data: Data, record: Content): Values {
  const people = record.people.map((id) => data.users.get(id)?.fullName ?? id);
  const shares = record.shares.map(({ userId }) => data.users.get(userId)?.fullName ?? userId);
  const rights = record.shares.map(
    (share) => `${data.users.get(share.userId)?.fullName}: ${share.rights.join(', ')}`,
  );
  const teams = record.teamShares.map(({ teamId }) => data.teams.get(teamId)?.name ?? teamId);
  const common: Values = { workspace: data.workspaces.get(record.workspaceId)?.name, team: teams };
  // A note has no assignees: its `people` are others that it is shared with.
  if (record.kind !== 'note')
    Object.assign(common, { assignees: people, people: shares, permissions: rights });
  else Object.assign(common, { people: [...new Set([...people, ...shares])], permissions: rights });

  if (record.kind === 'project') {
    const { name, description, startDate, dueDate } = record;
    return { name, description, startDate, dueDate, ...common };
  }
  if (record.kind === 'task') {
    const { title, description, status, priority, startDate, dueDate } = record;
    const parent = data.tasks.get(record.parentId)?.title ?? null;
    return { title, description, status, priority, startDate, dueDate, parent, ...common };
  }
  if (record.kind === 'note') {
    const { title, richContent: content, drawingData, images } = record;
    // The drawing and the images enter by their length alone, so an entry does not carry their
    // data.
    const counts = { drawing: drawingData.length, images: images.length };
    return { title, content, ...counts, ...common } satisfies NoteValues;
  }
  const { fileName, images, completionMode } = record;
  return { fileName, images: images.length, completionMode, ...common };
}

function itemDifferences(before: Checklist, after: Checklist): Difference[] {
  // The same array means untouched items, which holds only while a change makes a new array
  // instead of altering the old one. When the completion mode changes, that field is reported by
  // `valuesOf` and the items are not compared.
  if (before.items === after.items || before.completionMode !== after.completionMode) return [];
  const found: Difference[] = [];
  const old = new Map(before.items.map((item) => [item.id, item]));
  const kept: string[] = [];
  for (const item of after.items) {
    const known = old.get(item.id);
    if (!known) found.push({ field: 'added', after: item.text });
    else {
      kept.push(item.id);
      if (known.text !== item.text)
        found.push({ field: `item:${item.id}`, before: known.text, after: item.text });
      const tick = tickOf(known, item);
      if (tick !== undefined)
        found.push({ field: `done:${item.id}`, after: { done: tick, text: item.text } });
    }
    old.delete(item.id);
  }
  // Each match was taken out of `old`, so what is left was removed from the list. A `before`
  // without an `after` says so.
  for (const item of old.values()) found.push({ field: `item:${item.id}`, before: item.text });
  const isKept = new Set(kept);
  const stayed = before.items.filter((item) => isKept.has(item.id));
  // Only items found in both states are compared, so adding or removing one is not a move. From a,
  // b, c to c, a, d, `stayed` is a, c and `kept` is c, a: the order changed. From a, b, c to a, c,
  // d both are a, c, and nothing is reported.
  if (stayed.some((item, index) => item.id !== kept[index])) {
    found.push({ field: 'order', before: texts(before.items), after: texts(after.items) });
  }
  return found;
}

const texts = (items: Item[]) => items.filter((item) => !item.isArchived).map((item) => item.text);

/**
 * Gives true for a tick that was set, false for one taken back and undefined for neither. The
 * first completion that differs decides, one that did not exist before counting as not done. The
 * review state matters only when no completion differs.
 */
function tickOf(before: Item, after: Item): boolean | undefined {
  for (const [key, completion] of Object.entries(after.completions)) {
    if (completion.done !== (before.completions[key]?.done ?? false)) return completion.done;
  }
  // A tick that waits for approval counts too: else only who approves it would be named.
  const isWaiting = after.review.state === 'pending';
  return isWaiting === (before.review.state === 'pending') ? undefined : isWaiting;
}

/**
 * Objects are compared by their JSON text, so order matters: `['a', 'b']` and `['b', 'a']` are not
 * the same, while two separate arrays with equal contents are.
 */
export const isSame = (a: unknown, b: unknown) =>
  a === b || (typeof a === 'object' && JSON.stringify(a) === JSON.stringify(b));
