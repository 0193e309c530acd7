import { resetAppDataCache } from '../app-data';
import { resetUnreadMessageBadge } from '../badges/unread-messages';
import { clearConversationCache, forgetStoredConversations } from '../conversations';
import { purgeUserCache } from '../database';
import { userIdOf } from '../identity';
import type { AuthUser } from '../records';
import { clearReminderCache, clearResourceCaches } from '../resource-caches';
import { endSession } from '../session';
import { dropStartupPrefetch } from '../sign-in/startup-prefetch';
import { endWorkspaceSession } from './store';
import { forgetStoredWorkspaces } from './stored-workspaces';

/** Deletes all of the signed-in user's data from memory. */
export function clearSessionMemory(): void {
  resetAppDataCache();
  resetUnreadMessageBadge();
  clearResourceCaches();
  clearReminderCache();
  clearConversationCache();
}

/**
 * Forgets one user's workspaces and stored copy, before signing in and at signing out.
 * Unsent changes stay for their owner.
 */
export async function clearWorkspaceSession(user: AuthUser | null | undefined): Promise<void> {
  endWorkspaceSession();
  dropStartupPrefetch();
  // Changes in flight join their owner's queue, which reads the stored copy: delete the copy only afterwards.
  await endSession();
  clearSessionMemory();
  await forgetStoredConversations(user).catch(() => {});
  const userId = userIdOf(user);
  if (!userId) return;
  await forgetStoredWorkspaces(userId);
  await purgeUserCache(userId).catch(() => {});
}
