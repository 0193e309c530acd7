import type { ChecklistDetail } from '@/data/api';
import type { AuthUser, Checklist, ChecklistProgressEntry, CompletionMode, Id, Person } from '@/data/records';
import { preserveProgress, type ShownItem, withClientIds } from './item';
import {
  type ChecklistTeamMember,
  entriesOf,
  isValidProgress,
  progressByItemForMode,
  withFileImages,
  withProgress,
} from './progress';

/** All that is known of one checklist. */
export type ListData = {
  /** Null if the checklist isn't saved or loaded yet. Use `items` below: the record's own may be outdated. */
  record: Checklist | null;
  /** Including archived ones. */
  items: readonly ShownItem[];
  mode: CompletionMode;
  revision: number;
  team: readonly ChecklistTeamMember[];
  people: readonly Person[];
  viewer: AuthUser | null;
};

export const NO_DATA: ListData = {
  record: null,
  items: [],
  mode: 'shared',
  revision: 1,
  team: [],
  people: [],
  viewer: null,
};

type Read = { _id?: Id; text?: string };

/**
 * Gives items that were just read the client ids of the rows that are already shown. An item that was sent
 * without an id is recognised by its text, in the order of the list.
 */
export function named<T extends Read>(items: readonly T[] = [], before: readonly ShownItem[]): ShownItem[] {
  const byId = new Map(before.filter(({ _id }) => _id).map(({ _id, clientId }) => [String(_id), clientId]));
  const unsaved = before.filter(({ _id }) => !_id);
  for (const { _id, text } of items) {
    if (_id && byId.has(String(_id))) continue;
    const at = unsaved.findIndex((item) => item.text === text);
    if (at >= 0 && _id) byId.set(String(_id), unsaved.splice(at, 1)[0]!.clientId);
  }
  return withClientIds(items, byId);
}

type IsHidden = (image: unknown) => boolean;

/** Leaves out photos that were removed here, and whose files are still to be deleted. */
const withoutHidden = (items: ShownItem[], isHidden: IsHidden): ShownItem[] =>
  items.map((item) =>
    item.images?.some(isHidden) ? { ...item, images: item.images.filter((image) => !isHidden(image)) } : item,
  );

/** The data as the device has it stored. */
export const fromStoredCopy = (before: ListData, record: Checklist, isHidden: IsHidden): ListData => ({
  ...before,
  record,
  items: withoutHidden(named(record.items, before.items), isHidden),
  mode: record.completionMode ?? 'shared',
  revision: record.completionRevision ?? 1,
});

/** How a view reads progress. With `countsTeam`, the team members' lists of completed items count too. */
export type Reading = { countsTeam: boolean; isHidden: IsHidden };

export function fromDetail(
  before: ListData,
  { checklist, modeInfo, progress, files, users, currentUser }: ChecklistDetail,
  { countsTeam, isHidden }: Reading,
): ListData {
  const mode = modeInfo?.completionMode ?? checklist.completionMode ?? 'shared';
  const revision = Number(modeInfo?.completionRevision ?? checklist.completionRevision ?? 1);
  const valid = isValidProgress(progress, { completionMode: mode, completionRevision: revision })
    ? progress
    : null;
  const entries = countsTeam ? progressByItemForMode(valid, mode) : entriesOf(valid);
  const missing = countsTeam && mode === 'individual' ? 'undone' : 'as stored';
  const items = withFileImages(named(checklist.items, before.items), checklist._id, files);
  const active = withProgress(
    items.filter(({ isArchived }) => !isArchived),
    entries,
    missing,
  );
  return {
    record: { ...checklist, completionMode: mode, completionRevision: revision },
    items: withoutHidden([...active, ...items.filter(({ isArchived }) => isArchived)], isHidden),
    mode,
    revision,
    team: valid?.team ?? [],
    people: users && users.length > 0 ? users : before.people,
    viewer: currentUser ?? before.viewer,
  };
}

/**
 * The data after a save of the list. The answer lists the sent items in their order, then the archived ones.
 * Ticks stay as they are here, since the answer may be older.
 */
export function mergeSaved(before: ListData, answer: Checklist, sent: readonly ShownItem[]): ListData {
  const answered = answer.items ?? [];
  const saved = answered.slice(0, sent.length).map(
    (item, index): ShownItem => ({
      ...sent[index]!,
      ...item,
      clientId: sent[index]!.clientId,
      completionAnimating: undefined,
    }),
  );
  const others = named(answered.slice(sent.length), before.items);
  // The answer to a queued save lists only what was sent.
  const archived = answer.syncStatus ? before.items.filter(({ isArchived }) => isArchived) : [];
  const listed = new Set([...saved, ...others].map(({ clientId }) => clientId));
  const items = [...saved, ...others, ...archived.filter(({ clientId }) => !listed.has(clientId))];
  return {
    ...before,
    record: { ...before.record, syncStatus: undefined, ...answer },
    items: preserveProgress<ShownItem>(items, before.items),
  };
}

/**
 * Applies the server's record, but neither its items nor its revision. The revision must stay that of the
 * items known here: with a newer one, the next save would delete what others have added since.
 */
export const withRecord =
  ({ items: _, __v, ...fields }: Partial<Checklist>) =>
  (data: ListData): ListData => ({
    ...data,
    record: { ...data.record, syncStatus: undefined, ...fields } as Checklist,
  });

export const patchItem =
  (clientId: string, fields: Partial<ShownItem> | Partial<ChecklistProgressEntry>) =>
  (data: ListData): ListData => ({
    ...data,
    items: data.items.map((item) => (item.clientId === clientId ? { ...item, ...fields } : item)),
  });

/** Gives new items the ids that the server has given them. */
export const withIds = (data: ListData, ids: ReadonlyMap<string, Id>): ListData => ({
  ...data,
  items: data.items.map((item) => ({ ...item, _id: item._id ?? ids.get(item.clientId) })),
});

/** Items that haven't changed stay the same objects, so that their rows don't render again. */
export function keepSameItems(before: ListData, after: ListData): ListData {
  const known = new Map(before.items.map((item) => [item.clientId, item]));
  const items = after.items.map((item) => {
    const old = known.get(item.clientId);
    return old && JSON.stringify(old) === JSON.stringify(item) ? old : item;
  });
  return { ...after, items };
}
