import { clearConversationMemory } from './cache';
import { forgetItemRefreshes } from './refresh-item';

export {
  forgetStoredConversations,
  hydrateConversationCache,
  markConversationCacheDirty,
  refreshConversationCache,
  showConversationRead,
  subscribeConversationCache,
  takeInUnreadCounts,
  warmConversationCache,
} from './cache';
export { connectConversationTexts } from './failures';
export { refreshConversationItem } from './refresh-item';
export type { ConversationCacheData, ConversationSummary } from './types';

export function clearConversationCache(): void {
  clearConversationMemory();
  forgetItemRefreshes();
}
