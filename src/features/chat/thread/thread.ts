import { api, type Comment } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { statusOf } from '@/data/connection/failure';
import { markConversationCacheDirty, showConversationRead } from '@/data/conversations';
import { perSignIn } from '@/data/session';
import { createState } from '@/data/state';
import { watchDeliveries } from '../delivery/news';
import { type ThreadRef, threadPlace } from './thread-ref';

/** The thread is gone, or the user may no longer read it. */
const REFUSED = [403, 404];

type ThreadState = {
  /** As the server has them, oldest first. */
  messages: readonly Comment[];
  /** While false, an empty list doesn't mean that there are no messages. */
  isLoaded: boolean;
  /** Why the last read failed. */
  failure: unknown;
};

/** Unchanged messages, and an unchanged list, stay the same objects, so that nothing is drawn again. */
function keepUnchanged(shown: readonly Comment[], messages: readonly Comment[]): readonly Comment[] {
  const known = new Map(shown.map((message) => [message._id, message]));
  const kept = messages.map((message) => {
    const old = known.get(message._id);
    return old && JSON.stringify(old) === JSON.stringify(message) ? old : message;
  });
  const isSame = kept.length === shown.length && kept.every((message, place) => message === shown[place]);
  return isSame ? shown : kept;
}

/** The server's copy of one thread. */
export function createThread({ type, id }: ThreadRef) {
  const state = createState<ThreadState>({ messages: [], isLoaded: false, failure: null });
  const reads = onlyLatest();
  let changes = 0;
  /** The last reaction to each message, until the server has answered. */
  const reacting = new Map<string, { emoji: string; saved: Promise<void> }>();

  /** A read that began before one of our changes was accepted may lack that change, so it is repeated. */
  async function read(): Promise<Comment[]> {
    const before = changes;
    // Read every few seconds: only the first refusal deletes the stored copies.
    const optional = REFUSED.includes(statusOf(state.get().failure));
    const messages = await api.getComments(id, type, { unmerged: true, optional });
    return changes === before ? messages : read();
  }

  /** Returns the messages that came in. Null if this read changed nothing, was the first one, or failed. */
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

  /** Applies a change from this phone that the server has accepted. */
  function accept(change: (messages: readonly Comment[]) => readonly Comment[]): void {
    changes += 1;
    markConversationCacheDirty();
    state.set(({ messages }) => ({ messages: change(messages) }));
  }

  const replace = (changed: Comment | undefined) =>
    accept((messages) => messages.map((message) => (message._id === changed?._id ? changed : message)));

  /** Another emoji follows the earlier one. The same one, tapped again before the answer, would take it back. */
  function react(messageId: string, emoji: string): Promise<void> {
    const earlier = reacting.get(messageId);
    if (earlier?.emoji === emoji) return earlier.saved;
    const send = async () => replace(await api.reactToComment(messageId, emoji));
    const saved = Promise.resolve(earlier?.saved)
      .then(send, send)
      .finally(() => {
        if (reacting.get(messageId)?.saved === saved) reacting.delete(messageId);
      });
    reacting.set(messageId, { emoji, saved });
    return saved;
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    refresh,
    react,
    /** Adds a message from this phone that the server has accepted. */
    add: (message: Comment) =>
      accept((messages) =>
        !message?._id || messages.some(({ _id }) => _id === message._id) ? messages : [...messages, message],
      ),
    edit: async (messageId: string, text: string) => replace(await api.editComment(messageId, text)),
    async remove(messageId: string) {
      await api.deleteComment(messageId);
      accept((messages) => messages.filter(({ _id }) => _id !== messageId));
    },
  };
}

export type Thread = ReturnType<typeof createThread>;

const threads = perSignIn(() => new Map<string, Thread>());

// Also what arrives after the user has left the chat.
watchDeliveries(({ message, comment }) => {
  if (comment) threads().get(threadPlace(message._thread))?.add(comment);
});

/** The thread as it was last seen in this run of the app: it can be read again without a connection. */
export function openThread(ref: ThreadRef): Thread {
  const place = threadPlace(ref);
  const known = threads().get(place);
  if (known?.get().isLoaded) return known;
  const thread = createThread(ref);
  threads().set(place, thread);
  return thread;
}

/** Marks the thread's notifications as read. Returns whether that worked; never throws. */
export async function markThreadRead({ type, id }: ThreadRef): Promise<boolean> {
  try {
    await api.markConversationRead(type, id);
    markConversationCacheDirty();
    void showConversationRead(`${type}:${id}`);
    return true;
  } catch (error) {
    console.warn('Sohbet okundu olarak işaretlenemedi:', (error as Error).message);
    return false;
  }
}
