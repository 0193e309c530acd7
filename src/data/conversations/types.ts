import type { Comment, Conversation } from '../api';
import type { Person, Workspace } from '../records';

/** One place where the user may write, with the newest message in it. */
export type ConversationSummary = Conversation & {
  /** The whole thread; only after this conversation was refreshed by itself. */
  messages?: Comment[];
  messageCount?: number;
};

/** One user's copy of what the server says of their conversations. */
export type ConversationCacheData = {
  /** Conversations that have messages. */
  items: ConversationSummary[];
  /** Every place where the user may write. */
  availableItems: ConversationSummary[];
  /** Whom the user may write to directly. */
  users: Person[];
  workspaces: Workspace[];
  currentUserEmail: string;
  unreadKeys: string[];
  unreadCounts: Record<string, number>;
  updatedAt: number;
};
