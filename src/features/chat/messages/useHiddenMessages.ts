import type { ConversationSummary } from '@/data/conversations';
import { useMayBeBehindPin } from '@/ui/project-lock';

/**
 * For conversations that may be behind a PIN: leaves only the time of their last message.
 * Those without any message are left out.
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
