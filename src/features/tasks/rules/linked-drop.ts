import type { LinkedOwner, LinkedResourceEntry } from './linked-entries';
import type { TaskTreeRow } from './tree-rows';

/** The owner that a linked row gets by the place where it was dropped. */
export function linkedOwnerAtDrop(rows: readonly TaskTreeRow[], at: number): LinkedOwner {
  const above = rows.slice(0, at).findLast((row) => row.type === 'linked' || row.task);
  if (above?.type === 'linked') return above.owner;
  return above?.task ? String(above.task._id) : 'project';
}

/** An owner's linked items after the drop, in their new order. */
export const entriesAtDrop = (
  rows: readonly TaskTreeRow[],
  at: number,
  owner: LinkedOwner,
): LinkedResourceEntry[] =>
  rows.flatMap((row, index) =>
    row.type === 'linked' && (index === at || row.owner === owner) ? [row.entry] : [],
  );

/**
 * An owner's items with the dropped one, ordered by type as in `shown`. The others come from `present`, the
 * owner's current data: an item that was still being created at the drop may exist by now, or have failed.
 */
export function withDropped(
  present: readonly LinkedResourceEntry[],
  dropped: LinkedResourceEntry,
  shown: readonly LinkedResourceEntry[],
): LinkedResourceEntry[] {
  const all = present.some(({ type }) => type === dropped.type) ? [...present] : [...present, dropped];
  const placeOf = (entry: LinkedResourceEntry) => shown.findIndex(({ type }) => type === entry.type);
  return all.sort((a, b) => placeOf(a) - placeOf(b));
}

/** The server can't order drafts, or items that it is still creating. */
export const isOnServer = ({ item }: LinkedResourceEntry): boolean => !item._draft && !item._creating;
