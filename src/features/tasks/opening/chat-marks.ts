import type { ConversationCacheData } from '@/data/conversations';
import type { Id } from '@/data/records';

export type ChatMarks = { chatTaskIds: ReadonlySet<Id>; unreadChatByTask: Readonly<Record<Id, number>> };

const TASK = 'task:';

/** Which tasks have a chat, and how much of it the user has not read. */
export function chatMarksOf({ items, unreadCounts }: ConversationCacheData): ChatMarks {
  const chats = (items ?? []).filter(({ resourceType }) => resourceType === 'task');
  const unread = Object.entries(unreadCounts ?? {}).filter(
    ([key, count]) => key.startsWith(TASK) && count > 0,
  );
  return {
    chatTaskIds: new Set(chats.map(({ _id, resourceId }) => String(_id || resourceId))),
    unreadChatByTask: Object.fromEntries(unread.map(([key, count]) => [key.slice(TASK.length), count])),
  };
}
