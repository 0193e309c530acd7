import type {
  ChecklistItem,
  ChecklistProgress,
  ChecklistProgressEntry,
  Completer,
  CompletionMode,
  Id,
} from '@/data/records';

type TeamItem = Id | { itemId?: Id; _id?: Id; id?: Id; done?: boolean };

/** One person in a progress record, in all forms that servers have sent. */
export type ChecklistTeamMember = Completer & {
  id?: Id;
  _id?: Id;
  fullName?: string;
  itemIds?: Id[];
  completedItemIds?: Id[];
  items?: TeamItem[];
  completedAt?: string;
};

export type Entries = Map<Id, Partial<ChecklistProgressEntry>>;

/** Progress is valid only for this completion type and revision. */
export type ModeInfo = { completionMode: CompletionMode; completionRevision: number };

export const isValidProgress = (
  progress: ChecklistProgress | null | undefined,
  { completionMode, completionRevision }: ModeInfo,
): progress is ChecklistProgress =>
  !!progress &&
  progress.mode === completionMode &&
  Number(progress.revision ?? 1) === Number(completionRevision ?? 1);

export const entriesOf = (progress: ChecklistProgress | null | undefined): Entries =>
  new Map((progress?.items ?? []).map((entry) => [String(entry.itemId), entry]));

const idOfMember = ({ userId, id, _id }: ChecklistTeamMember) => userId || id || _id;

function completedIds({ itemIds = [], completedItemIds = [], items = [] }: ChecklistTeamMember): Id[] {
  const ids = items.map((item) => {
    if (typeof item !== 'object' || item === null) return item;
    return item.done === false ? '' : item.itemId || item._id || item.id || '';
  });
  return [...itemIds, ...completedItemIds, ...ids].filter(Boolean).map(String);
}

/**
 * The progress by item. In a shared checklist, an item is also done if only a team member's list of completed
 * items has it.
 */
export function progressByItemForMode(
  progress: ChecklistProgress | null | undefined,
  mode: CompletionMode,
): Entries {
  const entries = entriesOf(progress);
  if (mode !== 'shared') return entries;
  for (const member of (progress?.team ?? []) as ChecklistTeamMember[]) {
    for (const itemId of completedIds(member)) {
      const known = entries.get(itemId);
      if (known?.done) continue;
      entries.set(itemId, {
        ...known,
        itemId,
        done: true,
        completedByUserId: known?.completedByUserId || idOfMember(member),
        completedByName: known?.completedByName || member.name || member.fullName,
        completedByEmail: known?.completedByEmail || member.email,
        completedByAvatarUrl: known?.completedByAvatarUrl || member.avatarUrl,
        completedAt: known?.completedAt || member.completedAt,
      });
    }
  }
  return entries;
}

const NOT_DONE = {
  done: false,
  completedByUserId: undefined,
  completedByName: undefined,
  completedByEmail: undefined,
  completedByAvatarUrl: undefined,
  completedAt: undefined,
} satisfies Partial<ChecklistItem>;

/** Applies the progress to the items. `missing` decides about items without an entry. */
export const withProgress = <T extends { _id?: Id }>(
  items: readonly T[],
  entries: Entries,
  missing: 'as stored' | 'undone' = 'as stored',
): T[] =>
  items.map((item) => {
    const entry = entries.get(String(item._id));
    if (entry) return { ...item, ...entry };
    return missing === 'undone' ? { ...item, ...NOT_DONE } : item;
  });

type StoredFile = { _id?: Id; taskId?: string };

/** Adds the photos that were uploaded for the items, even if no save contains them yet. */
export function withFileImages<T extends { _id?: Id; images?: unknown[] }>(
  items: readonly T[],
  checklistId: Id,
  files: readonly StoredFile[] = [],
): T[] {
  const prefix = `checklist:${checklistId}:`;
  const byItem = new Map<Id, unknown[]>();
  for (const { _id, taskId } of files) {
    if (!_id || !taskId?.startsWith(prefix)) continue;
    const itemId = taskId.slice(prefix.length);
    byItem.set(itemId, [...(byItem.get(itemId) ?? []), `/api/files/${_id}`]);
  }
  return items.map((item) => {
    const added = byItem.get(String(item._id)) ?? [];
    const images = [...new Set([...(item.images ?? []), ...added])];
    return { ...item, images };
  });
}
