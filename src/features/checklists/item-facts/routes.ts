import type { Id } from '@/data/records';

/** An item's own screen. */
export const checklistItemRoute = (checklistId: Id, itemId: Id) =>
  ({
    pathname: '/checklist-item/[checklistId]/[itemId]',
    params: { checklistId: String(checklistId), itemId: String(itemId) },
  }) as const;

/** An item's message thread. */
export const itemChatRoute = (checklistId: Id, item: { _id?: Id; text?: string }) =>
  ({
    pathname: '/chat/[taskId]',
    params: {
      taskId: `${checklistId}:${item._id}`,
      resourceType: 'checklistItem',
      title: item.text ?? '',
    },
  }) as const;
