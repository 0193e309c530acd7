import { useSyncExternalStore } from 'react';
import { getAppDataSnapshot, subscribeAppDataCache } from '@/data/app-data';
import type { ConversationSummary } from '@/data/conversations';
import { useIsInShutProject, useProjectLock } from '@/ui/project-lock';
import { knownProjectId } from '../thread/source';

const readContent = () => getAppDataSnapshot();

/** Leaves out what was said about something in a shut project, and what nobody has written about there. */
export function useHiddenMessages(): (
  conversations: readonly ConversationSummary[],
) => readonly ConversationSummary[] {
  const content = useSyncExternalStore(subscribeAppDataCache, readContent, readContent);
  const { loaded, hasPin, lockedIds } = useProjectLock();
  const isInShutProject = useIsInShutProject();
  if (loaded && !(hasPin && lockedIds.size > 0)) return (conversations) => conversations;

  // Until it is known what lies in the locked projects, it may be anything that lies in one.
  const knowsAll = loaded && [...lockedIds].every((id) => content?.tasksByProject[id]);
  const isShutAway = ({ resourceType: type, _id: id, projectName }: ConversationSummary) => {
    const projectId = knownProjectId({ type, id }, content);
    return projectId === undefined ? !knowsAll && Boolean(projectName) : isInShutProject({ projectId });
  };
  const withoutMessage = (conversation: ConversationSummary) => {
    const { lastMessage } = conversation;
    if (!isShutAway(conversation)) return [conversation];
    return lastMessage ? [{ ...conversation, lastMessage: { createdAt: lastMessage.createdAt } }] : [];
  };
  return (conversations) => conversations.flatMap(withoutMessage);
}
