import { now } from '@/platform/clock';
import { api, type ThreadType } from '../api';
import { currentSession } from '../session';
import { hydrateConversationCache, publishCopy, refreshConversationCache, userKeyOf } from './cache';
import { withConversation, withThread } from './one-conversation';
import type { ConversationCacheData, ConversationSummary } from './types';

type Refresh = Promise<ConversationSummary | null>;

const running = new Map<string, Refresh>();

/** Brings one conversation up to date, for a message that has just come in. `unread` is false if its chat is open. */
export async function refreshConversationItem(
  resourceType: string,
  resourceId: string,
  { unread = true } = {},
): Refresh {
  if (!resourceType || !resourceId) return null;
  const chatKey = `${resourceType}:${resourceId}`;
  const joined = running.get(chatKey);
  if (joined) return joined;
  const refresh = ask(chatKey, resourceType as ThreadType, resourceId, unread).finally(() => {
    if (running.get(chatKey) === refresh) running.delete(chatKey);
  });
  running.set(chatKey, refresh);
  return refresh;
}

async function ask(chatKey: string, type: ThreadType, resourceId: string, unread: boolean): Refresh {
  const session = currentSession();
  const find = (copy: ConversationCacheData | null) =>
    copy?.availableItems.find((item) => item.chatKey === chatKey);
  const summary =
    find(await hydrateConversationCache()) ?? find(await refreshConversationCache({ force: true }));
  if (!summary) return null;

  const refreshed = withThread(summary, (await api.getComments(resourceId, type, { optional: true })) ?? []);
  const userKey = await userKeyOf(session);
  // Read again, to keep what has changed meanwhile.
  const copy = await hydrateConversationCache();
  if (session.hasEnded || !copy) return refreshed;
  const counted = unread ? (copy.unreadCounts[chatKey] ?? 0) : 0;
  publishCopy(userKey, { ...withConversation(copy, refreshed, counted), updatedAt: now() });
  return refreshed;
}

export const forgetItemRefreshes = (): void => running.clear();
