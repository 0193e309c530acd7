import type { LinkedOwner, LinkedResourceEntry } from './linked-entries';
import type { TaskTreeRow } from './tree-rows';

/** The owner that a linked row gets by the place where it was dropped. */
export function linkedOwnerAtDrop(rows: readonly TaskTreeRow[], at: number): LinkedOwner {
  const above = rows.slice(0, at).findLast((row) => row.type === 'linked' || row.task);
  if (above?.type === 'linked') return above.owner;
  return above?.task ? String(above.task._id) : 'project';
}

/** What an owner shows after the drop, in its order. */
export const entriesAtDrop = (
  rows: readonly TaskTreeRow[],
  at: number,
  owner: LinkedOwner,
): LinkedResourceEntry[] =>
  rows.flatMap((row, index) =>
    row.type === 'linked' && (index === at || row.owner === owner) ? [row.entry] : [],
  );

/** Drafts and items that the server is still making have no place in an order that it is told. */
export const isOnServer = ({ item }: LinkedResourceEntry): boolean => !item._draft && !item._creating;
