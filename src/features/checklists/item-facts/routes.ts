import type { Id } from '@/data/records';

/** An item's own screen. */
export const checklistItemRoute = (checklistId: Id, itemId: Id) =>
  ({
    pathname: '/checklist-item/[checklistId]/[itemId]',
    params: { checklistId: String(checklistId), itemId: String(itemId) },
  }) as const;
