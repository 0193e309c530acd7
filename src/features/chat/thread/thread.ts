import { api, type Comment } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { statusOf } from '@/data/connection/failure';
import { markConversationCacheDirty } from '@/data/conversations';
import { createState } from '@/data/state';
import type { ThreadRef } from './thread-ref';

/** The thread is gone, or not for this user any more. */
const REFUSED = [403, 404];

type ThreadState = {
  /** As the server has them, oldest first. */
  messages: readonly Comment[];
  /** Until then an empty list says nothing. */
  isLoaded: boolean;
  /** Why the last reading failed. */
  failure: unknown;
};

/** A message that says the same stays the same object, or its row would be drawn anew. So does the whole list. */
function keepUnchanged(shown: readonly Comment[], messages: readonly Comment[]): readonly Comment[] {
  const known = new Map(shown.map((message) => [message._id, message]));
  const kept = messages.map((message) => {
    const old = known.get(message._id);
    return old && JSON.stringify(old) === JSON.stringify(message) ? old : message;
  });
  const isSame = kept.length === shown.length && kept.every((message, place) => message === shown[place]);
  return isSame ? shown : kept;
}

/** What the server has of one thread. */
export function createThread({ type, id }: ThreadRef) {
  const state = createState<ThreadState>({ messages: [], isLoaded: false, failure: null });
  const reads = onlyLatest();
  let changes = 0;

  /** An answer that began before a change of ours was accepted may undo it, so another one is asked for. */
  async function read(): Promise<Comment[]> {
    const before = changes;
    const messages = await api.getComments(id, type, { unmerged: true, optional: state.get().isLoaded });
    return changes === before ? messages : read();
  }

  /** Brings the thread up to date and gives what has come in; null when nothing has changed. */
  async function refresh(): Promise<Comment[] | null> {
    const isWanted = reads.begin();
    try {
      const messages = await read();
      if (!isWanted()) return null;
      const { messages: shown, isLoaded } = state.get();
      const kept = keepUnchanged(shown, messages);
      state.set({ messages: kept, isLoaded: true, failure: null });
      if (kept === shown || !isLoaded) return null;
      const known = new Set(shown.map(({ _id }) => _id));
      return messages.filter(({ _id }) => !known.has(_id));
    } catch (failure) {
      console.warn('Sohbet senkronize edilemedi:', (failure as Error).message);
      if (!isWanted()) return null;
      state.set(
        REFUSED.includes(statusOf(failure)) ? { messages: [], isLoaded: false, failure } : { failure },
      );
      return null;
    }
  }

  /** Takes in a change that the server has accepted from this phone. */
  function accept(change: (messages: readonly Comment[]) => readonly Comment[]): void {
    changes += 1;
    markConversationCacheDirty();
    state.set(({ messages }) => ({ messages: change(messages) }));
  }

  const replace = (changed: Comment | undefined) =>
    accept((messages) => messages.map((message) => (message._id === changed?._id ? changed : message)));

  return {
    get: state.get,
    subscribe: state.subscribe,
    refresh,
    /** A message of ours has arrived. */
    add: (message: Comment) =>
      accept((messages) =>
        !message?._id || messages.some(({ _id }) => _id === message._id) ? messages : [...messages, message],
      ),
    edit: async (messageId: string, text: string) => replace(await api.editComment(messageId, text)),
    react: async (messageId: string, emoji: string) => replace(await api.reactToComment(messageId, emoji)),
    async remove(messageId: string) {
      await api.deleteComment(messageId);
      accept((messages) => messages.filter(({ _id }) => _id !== messageId));
    },
  };
}

export type Thread = ReturnType<typeof createThread>;

/** The server forgets the notifications of the thread. Tells whether it has; never fails. */
export async function markThreadRead({ type, id }: ThreadRef): Promise<boolean> {
  try {
    await api.markConversationRead(type, id);
    markConversationCacheDirty();
    return true;
  } catch (error) {
    console.warn('Sohbet okundu olarak işaretlenemedi:', (error as Error).message);
    return false;
  }
}
