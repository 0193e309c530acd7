import type { ItemToRevise } from '@/data/api';

/** A checklist item that is sent back with its task. */
export type RevisionItemRef = ItemToRevise;

export const revisionItemKey = ({ checklistId, itemId }: RevisionItemRef): string =>
  `${checklistId}:${itemId}`;

export function toggleRevisionItem(
  chosen: readonly RevisionItemRef[],
  item: RevisionItemRef,
): RevisionItemRef[] {
  const rest = chosen.filter((other) => revisionItemKey(other) !== revisionItemKey(item));
  return rest.length < chosen.length ? rest : [...chosen, item];
}
