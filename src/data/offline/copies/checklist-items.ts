import { CONTENT_FIELDS } from '../../content-fields';
import { idOf } from '../../database';
import { orNothing } from '../../is-same';
import { createListeners } from '../../listeners';
import type { Id } from '../../records';
import type { Fields } from '../ledger/operation';

/**
 * An item as `updateChecklist` sends it, together with all others of its list. A new one has a local key in
 * place of an id. The key never leaves the device: later saves and open screens use it to find the item's id.
 */
export type SavedItem = Fields & { _id?: Id; localKey?: string };

const itemsOf = (record: Fields | null | undefined): SavedItem[] | null =>
  Array.isArray(record?.items) ? record.items : null;

/** What `updateChecklist` can change in items that the server has. */
export const onlySaved = (item: Fields): Fields =>
  Object.fromEntries(CONTENT_FIELDS.item.filter((name) => name in item).map((name) => [name, item[name]]));

/** The same, to compare items by. */
export const savedValues = (item: Fields): unknown[] =>
  CONTENT_FIELDS.item.map((name) => orNothing(item[name]));

/** Returns a function that looks up an item of another list in `items`, by its id or its local key. */
function finderIn(items: readonly SavedItem[]): (item: SavedItem) => SavedItem | undefined {
  const byId = new Map(items.filter(idOf).map((item) => [idOf(item), item]));
  const byKey = new Map(items.filter(({ localKey }) => localKey).map((item) => [item.localKey, item]));
  return (item) => byId.get(idOf(item)) ?? (item.localKey ? byKey.get(item.localKey) : undefined);
}

function applyItems(
  known: readonly SavedItem[],
  given: readonly SavedItem[],
  taken: (item: SavedItem) => Fields,
): SavedItem[] {
  const find = finderIn(known);
  const named = new Set<SavedItem>();
  const items = given.map((item) => {
    const same = find(item);
    if (!same) return item;
    named.add(same);
    return { ...same, ...(idOf(same) ? taken(item) : item) };
  });
  // Screens neither show nor save archived items, so these are kept.
  return [...items, ...known.filter((item) => item.isArchived && !named.has(item))];
}

// Only items from the server have a revision. Those of a save lack it, and other fields too.
const isWhole = (item: SavedItem): boolean => item?.itemRevision !== undefined;

const countsOf = (items: readonly SavedItem[]) => {
  const active = items.filter(({ isArchived }) => !isArchived);
  return { total: active.length, completedCount: active.filter(({ done }) => done).length };
};

/** Changes a list's items, and with them the server's counts: a copy may know only some of the items. */
export function changeItems<T extends object>(
  record: T,
  change: (items: readonly SavedItem[]) => readonly SavedItem[],
): T {
  const before = itemsOf(record as Fields);
  if (!before) return record;
  const items = change(before);
  const [was, is] = [countsOf(before), countsOf(items)];
  const { total, completedCount } = record as Fields;
  return {
    ...record,
    items,
    ...(typeof total === 'number' && { total: total + is.total - was.total }),
    ...(typeof completedCount === 'number' && {
      completedCount: completedCount + is.completedCount - was.completedCount,
    }),
  };
}

/** Applies a change to a record. Saved items are merged into the known ones one by one. */
export function applyFields<T extends Fields>(record: T | null | undefined, fields: Fields): T {
  const changed = { ...record, ...fields } as T;
  const known = itemsOf(record);
  const given = itemsOf(fields);
  const isSave = known && given && !given.some(isWhole);
  return isSave
    ? changeItems({ ...changed, items: known }, () => applyItems(known, given, onlySaved))
    : changed;
}

/** Applies what a screen shows of a record to a cached copy, whose items may have more fields. */
export function applyShown<T extends object>(record: T, shown: object): T {
  const changed = { ...record, ...shown };
  const known = itemsOf(record as Fields);
  const given = itemsOf(shown as Fields);
  return known && given ? { ...changed, items: applyItems(known, given, (item) => item) } : changed;
}

/** Whether two records have the same items. Only what is saved with the list counts, and no archived items. */
export function hasSameItems(one: Fields, other: Fields): boolean {
  const said = (record: Fields) =>
    itemsOf(record)
      ?.filter((item) => !item.isArchived)
      .map(savedValues);
  return JSON.stringify(said(one)) === JSON.stringify(said(other));
}

/** The server's ids for new items, by local key. Its answer has the items in the order of the save. */
export function newItemIds(sent: Fields, answer: Fields | null): Map<string, Id> {
  const answered = itemsOf(answer) ?? [];
  const ids = new Map<string, Id>();
  for (const [place, { _id, localKey }] of (itemsOf(sent) ?? []).entries()) {
    const id = idOf(answered[place]);
    if (!_id && localKey && id) ids.set(localKey, id);
  }
  return ids;
}

/** Gives new items their server ids. Without them, a pending save would create the items again. */
export function withItemIds(body: Fields, ids: ReadonlyMap<string, Id>): Fields {
  const items = itemsOf(body);
  if (!items || ids.size === 0) return body;
  const idOfNew = ({ _id, localKey }: SavedItem) => (_id ? undefined : ids.get(localKey ?? ''));
  if (!items.some(idOfNew)) return body;
  return { ...body, items: items.map((item) => (idOfNew(item) ? { ...item, _id: idOfNew(item) } : item)) };
}

/** A body without the keys of its new items, which mean nothing to the server. */
export function withoutItemKeys(body: Fields): Fields {
  const items = itemsOf(body);
  if (!items?.some((item) => item?.localKey)) return body;
  return { ...body, items: items.map(({ localKey, ...item }) => item) };
}

/** Server ids by local key. Screens and copies may use the key even after the item has reached the server. */
const known = new Map<string, Id>();

export const withKnownItemIds = <T extends Fields>(body: T): T => withItemIds(body, known) as T;

type Listener = (checklistId: Id, ids: ReadonlyMap<string, Id>) => void;
const listeners = createListeners<Listener>();

/**
 * Notifies screens of the ids that the new items of a queued save got, by local key. Returns a function that
 * unsubscribes.
 */
export const subscribeItemIds = listeners.add;

export function announceItemIds(checklistId: Id, ids: ReadonlyMap<string, Id>): void {
  if (ids.size === 0) return;
  for (const [key, id] of ids) known.set(key, id);
  listeners.emit(checklistId, ids);
}
