import { clearConversationMemory } from './cache';
import { forgetItemRefreshes } from './refresh-item';

export {
  forgetStoredConversations,
  hydrateConversationCache,
  markConversationCacheDirty,
  refreshConversationCache,
  subscribeConversationCache,
  warmConversationCache,
} from './cache';
export { connectConversationTexts } from './failures';
export { refreshConversationItem, takeInUnreadCounts } from './refresh-item';
export type { ConversationCacheData, ConversationSummary } from './types';

export function clearConversationCache(): void {
  clearConversationMemory();
  forgetItemRefreshes();
}
