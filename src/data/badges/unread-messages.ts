import { type AppData, getAppDataSnapshot, subscribeAppDataCache } from '../app-data';
import { updateScopes } from '../app-data/memory';
import { subscribeConversationCache } from '../conversations';
import { isSame } from '../is-same';
import { createListeners } from '../listeners';

/** Null until a copy of the user's data is loaded. */
let count: number | null = null;
const listeners = createListeners();

const countIn = ({ unreadConversations }: AppData): number => new Set(unreadConversations).size;

function show(next: number | null): void {
  if (next === count) return;
  count = next;
  listeners.emit();
}

// The copy of one workspace knows only its own conversations.
subscribeAppDataCache((data, { workspaceId, scopeWorkspaceId }) => {
  if (!workspaceId && !scopeWorkspaceId) show(countIn(data));
});

// Conversations are brought up to date more often than everything else.
subscribeConversationCache(({ unreadKeys }) =>
  updateScopes((data) =>
    isSame(data.unreadConversations, unreadKeys) ? null : { ...data, unreadConversations: unreadKeys },
  ),
);

/** How many conversations hold unread messages. */
export function getUnreadMessageBadge(): number {
  const known = count === null ? getAppDataSnapshot() : null;
  if (known) count = countIn(known);
  return count ?? 0;
}

export const subscribeUnreadMessageBadge = listeners.add;

/** At the end of a session. */
export const resetUnreadMessageBadge = (): void => show(null);
