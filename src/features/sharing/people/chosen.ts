import type { Id } from '@/data/records';

/**
 * Who was added and removed in the sheet. This is kept apart from `selected`, the sheet's prop, which may
 * be refreshed at any time.
 */
export type Changes = { added: readonly Id[]; removed: readonly Id[] };

export const NO_CHANGES: Changes = { added: [], removed: [] };

export const withChanges = (ids: readonly Id[], { added, removed }: Changes): Id[] => [
  ...ids.filter((id) => !removed.includes(id)),
  ...added.filter((id) => !ids.includes(id)),
];

/** The changes after adding or removing somebody. `ids` are those in `selected`. */
export function toggled(ids: readonly Id[], { added, removed }: Changes, id: Id, isIn: boolean): Changes {
  const without = (list: readonly Id[]) => list.filter((other) => other !== id);
  if (isIn)
    return { added: ids.includes(id) ? without(added) : [...without(added), id], removed: without(removed) };
  return { added: without(added), removed: ids.includes(id) ? [...without(removed), id] : without(removed) };
}

/** The changes that the refreshed `ids` don't contain yet. Whoever is `onSome` of a selection isn't on all yet. */
export const unmet = (
  ids: readonly Id[],
  { added, removed }: Changes,
  onSome: readonly Id[] = [],
): Changes => ({
  added: added.filter((id) => !ids.includes(id) || onSome.includes(id)),
  removed: removed.filter((id) => ids.includes(id)),
});

export const hasChanges = ({ added, removed }: Changes): boolean => added.length + removed.length > 0;
