import { useSyncExternalStore } from 'react';
import { getAppDataSnapshot, subscribeAppDataCache } from '@/data/app-data';
import type { ConversationSummary } from '@/data/conversations';
import { useIsInShutProject, useProjectLock } from '@/ui/project-lock';
import { knownProjectId } from '../thread/source';

const readContent = () => getAppDataSnapshot();

/** Leaves out what was said about something in a shut project. */
export function useHiddenMessages(): (conversation: ConversationSummary) => ConversationSummary {
  const content = useSyncExternalStore(subscribeAppDataCache, readContent, readContent);
  const { loaded, hasPin, lockedIds } = useProjectLock();
  const isInShutProject = useIsInShutProject();
  const hidesNothing = loaded && !(hasPin && lockedIds.size > 0);
  return (conversation) => {
    const { resourceType: type, _id: id, lastMessage } = conversation;
    if (hidesNothing || !lastMessage) return conversation;
    const projectId = knownProjectId({ type, id }, content);
    if (!isInShutProject({ projectId })) return conversation;
    return { ...conversation, lastMessage: { createdAt: lastMessage.createdAt } };
  };
}
