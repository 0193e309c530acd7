import type { ConversationSummary } from '@/data/conversations';
import { useMayBeBehindPin } from '@/ui/project-lock';

/**
 * Returns a function that hides messages in the list of conversations. Of a conversation that may be behind a
 * PIN, only the time of its last message is left. If it has no message, it isn't listed.
 */
export function useHiddenMessages(): (
  conversations: readonly ConversationSummary[],
) => readonly ConversationSummary[] {
  const mayBeBehindPin = useMayBeBehindPin();
  const withoutMessage = (conversation: ConversationSummary) => {
    const { resourceType: type, _id: id, projectName, lastMessage } = conversation;
    if (!mayBeBehindPin({ type, id, hasProject: Boolean(projectName) })) return [conversation];
    return lastMessage ? [{ ...conversation, lastMessage: { createdAt: lastMessage.createdAt } }] : [];
  };
  return (conversations) => conversations.flatMap(withoutMessage);
}
