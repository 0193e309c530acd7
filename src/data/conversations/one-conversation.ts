import type { Comment } from '../api';
import type { ConversationCacheData, ConversationSummary } from './types';

/** The summary with its thread as the server now has it. */
export function withThread(summary: ConversationSummary, messages: Comment[]): ConversationSummary {
  const sentAt = ({ createdAt }: Comment) => Date.parse(createdAt) || 0;
  const lastMessage = messages.reduce<Comment | null>(
    (latest, message) => (latest && sentAt(latest) > sentAt(message) ? latest : message),
    null,
  );
  return { ...summary, messages, messageCount: messages.length, lastMessage };
}

/** The copy with one conversation updated; `unread` is the number of its unread messages. */
export function withConversation(
  copy: ConversationCacheData,
  summary: ConversationSummary,
  unread: number,
): Omit<ConversationCacheData, 'updatedAt'> {
  const { chatKey } = summary;
  const isOther = (item: ConversationSummary) => item.chatKey !== chatKey;
  const unreadKeys = copy.unreadKeys.filter((key) => key !== chatKey);
  const { [chatKey]: _, ...unreadCounts } = copy.unreadCounts;
  return {
    ...copy,
    items: summary.messageCount ? replaced(copy.items, summary) : copy.items.filter(isOther),
    availableItems: replaced(copy.availableItems, summary),
    unreadKeys: unread > 0 ? [...unreadKeys, chatKey] : unreadKeys,
    unreadCounts: unread > 0 ? { ...unreadCounts, [chatKey]: unread } : unreadCounts,
  };
}

/** Puts the summary in its old place, or first if it is new. */
function replaced(list: ConversationSummary[], summary: ConversationSummary): ConversationSummary[] {
  const isThis = ({ chatKey }: ConversationSummary) => chatKey === summary.chatKey;
  return list.some(isThis) ? list.map((item) => (isThis(item) ? summary : item)) : [summary, ...list];
}
