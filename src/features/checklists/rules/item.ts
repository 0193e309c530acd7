import { onlySaved } from '@/data/offline';
import type { ChecklistItem, Id } from '@/data/records';

/** An item as a screen holds it. */
export type ShownItem = Omit<ChecklistItem, '_id'> & {
  /** Absent until the server has the item. */
  _id?: Id;
  /** Identifies the item's row while its list is open, also after the server has given the item its `_id`. */
  clientId: string;
  /** Ticked a moment ago: the item keeps its place until the user pauses. */
  completionAnimating?: boolean;
};

export type ItemImages = unknown[];

/** Checklists and their items are always made in this colour. */
export const ITEM_COLOR = '#25282D';
export const MAX_ITEM_IMAGES = 5;

const PROGRESS = [
  'done',
  'completedByUserId',
  'completedByName',
  'completedByEmail',
  'completedByAvatarUrl',
  'completedAt',
  'itemRevision',
  'completers',
] as const;

type MaybeSaved = Partial<ChecklistItem> & { _id?: Id; clientId?: string };

/** The server's items with this device's ticks: the answer to a save of the list may have older ticks. */
export function preserveProgress<T extends MaybeSaved>(
  serverItems: readonly T[] = [],
  localItems: readonly MaybeSaved[] = [],
): T[] {
  const known = new Map(localItems.filter(({ _id }) => _id).map((item) => [String(item._id), item]));
  return serverItems.map((item) => {
    const local = known.get(String(item._id));
    if (!local) return item;
    return { ...item, ...Object.fromEntries(PROGRESS.map((name) => [name, local[name]])) };
  });
}

type ReadItem = Partial<ChecklistItem> & { localKey?: string };

/** Gives client ids to items that were just read. Items that were shown before keep theirs. */
export const withClientIds = (
  items: readonly ReadItem[] = [],
  known: ReadonlyMap<Id, string> = new Map(),
): ShownItem[] =>
  items.map(({ localKey, ...item }, index) => {
    const id = item._id && String(item._id);
    const clientId = id ? (known.get(id) ?? id) : (localKey ?? `cached-${index}`);
    return { ...item, clientId } as ShownItem;
  });

const ONLY_WITH_VALUE = [
  'createdByEmail',
  'createdByName',
  'completedByUserId',
  'completedByName',
  'completedByEmail',
  'completedByAvatarUrl',
  'completedAt',
] as const;

/**
 * What a save of the whole list contains of each item. The server leaves all other fields unchanged. It never
 * gets `localKey`, which marks a new item on this device until the answer brings the item's id.
 */
export const serializeItems = (items: readonly MaybeSaved[] = []) =>
  items.map((item) => ({
    ...(item._id ? { _id: item._id } : item.clientId ? { localKey: item.clientId } : {}),
    ...onlySaved(item),
    done: item.done,
    images: item.images ?? [],
    ...Object.fromEntries(ONLY_WITH_VALUE.filter((name) => item[name]).map((name) => [name, item[name]])),
  }));
