import { createContext, type RefObject, useContext } from 'react';
import type { HostInstance } from 'react-native';
import type { Comment } from '@/data/api';
import type { Id, Person } from '@/data/records';
import type { State } from '@/data/state';
import { useStore } from '@/ui/hooks/useStore';
import type { Drafts } from '../composer/drafts';
import type { Outbox } from '../delivery/outbox';
import type { Thread } from '../thread/thread';
import type { ThreadRef } from '../thread/thread-ref';
import type { useMessageActions } from './useMessageActions';

export type ChatUi = {
  /** The one menu that floats above a message. */
  menu: { id: Id; kind: 'actions' | 'reactions' | 'allReactions' } | null;
  /** The message that is being changed. */
  editing: Comment | null;
  replyTo: Comment | null;
  isSearching: boolean;
  /** The picture on the whole screen. */
  picture: string | null;
  /** The user reads older messages: the list stays where it is. */
  keepsPosition: boolean;
  /** The message that the list is on its way to. */
  sought: { id: Id; row: RefObject<HostInstance | null> } | null;
};

export const NOTHING_OPEN: ChatUi = {
  menu: null,
  editing: null,
  replyTo: null,
  isSearching: false,
  picture: null,
  keepsPosition: false,
  sought: null,
};

export type ChatValue = {
  place: ThreadRef & { title: string };
  thread: Thread;
  outbox: Outbox;
  drafts: Drafts;
  ui: State<ChatUi>;
  people: readonly Person[];
  ownEmail: string;
  actions: ReturnType<typeof useMessageActions>;
};

export const ChatContext = createContext<ChatValue | null>(null);

export function useChat(): ChatValue {
  const value = useContext(ChatContext);
  if (!value) throw new Error('useChat must be used inside a chat');
  return value;
}

export const useChatUi = <T>(select: (ui: ChatUi) => T): T => useStore(useChat().ui, select);
