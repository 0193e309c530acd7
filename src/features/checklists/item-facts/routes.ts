import type { Id } from '@/data/records';
import { shownText } from '@/ui/widgets';

/** Half an emoji can't be part of an address. */
const HALF_EMOJI = /[\ud800-\udfff]/gu;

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
      title: shownText(item.text).replace(HALF_EMOJI, ''),
    },
  }) as const;
