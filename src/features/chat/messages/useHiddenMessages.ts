import type { ConversationSummary } from '@/data/conversations';
import { useMayBeBehindPin } from '@/ui/project-lock';

/** For what may be behind a PIN: hides all but the time of the last message, and empty conversations. */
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
