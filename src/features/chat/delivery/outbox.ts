import type { Comment } from '@/data/api';
import { createTurns } from '@/data/concurrency/in-turn';
import { isOffline } from '@/data/connection/connectivity';
import { statusOf } from '@/data/connection/failure';
import { markConversationCacheDirty } from '@/data/conversations';
import { userIdOf } from '@/data/identity';
import { newKey } from '@/data/offline';
import type { AuthUser, Id } from '@/data/records';
import { currentSession, type Session, SessionEnded } from '@/data/session';
import { createState } from '@/data/state';
import { after, now } from '@/platform/clock';
import { isSameThread, type ThreadRef } from '../thread/thread-ref';
import { contents } from './contents';
import { announceDelivery } from './news';
import type { ChatAttachment, ChatImage, PendingComment, Upload } from './pending-comment';
import { sendMessage } from './send-message';
import { changeUnsent, readUnsent } from './stored-messages';

type OutboxState = {
  /** Whose messages these are. */
  user: AuthUser | null;
  isReady: boolean;
  messages: readonly PendingComment[];
};

type Draft = {
  text: string;
  image: ChatImage | null;
  attachment: ChatAttachment | null;
  replyTo: Comment['replyTo'];
};

const JPEG = 'image/jpeg';
const SEEN_AFTER_MS = 1000;
/** The clocks of the server and of this device may differ by so much. */
const CLOCKS_DIFFER_MS = 60_000;
export const dataUrl = (base64: string) => `data:${JPEG};base64,${base64}`;

const uploadOf = (name: string, type: string, size: number): Upload => ({
  file: `message-${newKey()}`,
  name,
  type,
  size,
  key: newKey(),
});

const filesOf = ({ _payload: { image, attachment } }: PendingComment): string[] =>
  [image, attachment].flatMap((upload) => (upload ? [upload.file] : []));

const withoutFiles = (message: PendingComment): PendingComment => ({
  ...message,
  fileName: null,
  fileType: null,
  fileSize: null,
  _payload: { ...message._payload, image: null, attachment: null },
});

const saysSomething = (message: PendingComment): boolean => !!message.text || filesOf(message).length > 0;

/** The unsent messages of one sign-in. They stay on the device until they are delivered or discarded. */
function createOutbox(session: Session) {
  const state = createState<OutboxState>({ user: null, isReady: false, messages: [] });
  const turnsOf = new Map<string, ReturnType<typeof createTurns>>();
  /** The server's ids of messages that this run has delivered. */
  const delivered = new Set<Id | undefined>();
  let lastNumber = 0;
  const nextId = () => `local-${++lastNumber}`;

  /**
   * Messages left by an earlier run or sign-in count as failed: the user decides what happens to them. Those that may
   * have arrived are sent again instead: their keys make them count once.
   */
  async function load(): Promise<void> {
    const user = (await session.signIn.credentials().catch(() => null))?.user ?? null;
    const stored = await readUnsent(userIdOf(user)).catch((error): PendingComment[] => {
      console.error('Gönderilmemiş mesajlar okunamadı:', error);
      return [];
    });
    const whole = stored.filter(saysSomething);
    // If the app ends while a picture without text is being stored, an empty message is left.
    if (whole.length < stored.length) {
      void changeUnsent(userIdOf(user), (messages) => messages.filter(saysSomething));
    }
    const left = await Promise.all(
      whole.map(async (message): Promise<PendingComment> => {
        const { image } = message._payload;
        const picture = image && (await contents.read(image.file).then(dataUrl, () => null));
        const _status = message._mayHaveArrived ? 'sending' : 'failed';
        return { ...message, _id: nextId(), _status, imageUrl: picture };
      }),
    );
    state.set(({ messages }) => ({ user, isReady: true, messages: [...left, ...messages] }));
    for (const message of left) if (message._status === 'sending') queueDelivery(message);
  }

  const find = (id: string) => state.get().messages.find(({ _id }) => _id === id);
  const store = (change: (messages: PendingComment[]) => PendingComment[]) =>
    changeUnsent(userIdOf(state.get().user), change);
  const isSame = (message: PendingComment) => (other: PendingComment) =>
    other._payload.key === message._payload.key;

  const put = (message: PendingComment) =>
    store((messages) =>
      messages.some(isSame(message))
        ? messages.map((other) => (isSame(message)(other) ? message : other))
        : [...messages, message],
    );

  /** Changes the stored copy, unless the message was delivered or discarded meanwhile. */
  const updateStored = (message: PendingComment, fields: Partial<PendingComment>) =>
    store((messages) => messages.map((other) => (isSame(message)(other) ? { ...other, ...fields } : other)));

  function update(id: string, fields: Partial<PendingComment>): void {
    state.set(({ messages }) => ({
      messages: messages.map((message) => (message._id === id ? { ...message, ...fields } : message)),
    }));
  }

  function drop(message: PendingComment): void {
    state.set(({ messages }) => ({ messages: messages.filter(({ _id }) => _id !== message._id) }));
    void store((messages) => messages.filter((other) => !isSame(message)(other)));
    void contents.forget(filesOf(message));
  }

  async function call<T>(work: () => Promise<T>): Promise<T> {
    if (session.hasEnded) throw new SessionEnded();
    return session.untilEnd(work());
  }

  async function deliver(id: string): Promise<void> {
    const message = find(id);
    if (!message || session.hasEnded) return;
    const onUploaded = (_payload: PendingComment['_payload']) => {
      update(id, { _payload });
      void updateStored(message, { _payload });
    };
    const onReady = async () => {
      if (isOffline()) return;
      update(id, { _mayHaveArrived: true });
      await updateStored(message, { _mayHaveArrived: true });
    };
    try {
      const comment = await sendMessage(message, { call, onUploaded, onReady });
      delivered.add(comment?._id);
      markConversationCacheDirty();
      announceDelivery({ message, comment });
      drop(message);
    } catch (error) {
      // Don't report the failure to whoever signs in next. The sender finds the message marked as failed.
      if (session.hasEnded) return;
      console.warn('Mesaj gönderilemedi:', (error as Error).message);
      const _refusal = statusOf(error) ? (error as Error).message : undefined;
      const waitForUser = () => updateStored(message, { _mayHaveArrived: false, _refusal });
      if (_refusal) await waitForUser();
      update(id, { _status: 'failed', _refusal });
      // Without an answer, too, once the user has seen it. A page that is being closed doesn't live that long.
      after(SEEN_AFTER_MS, () => {
        if (find(id)?._status === 'failed') void waitForUser();
      });
      announceDelivery({ message, comment: null });
    }
  }

  /** Delivers a message after the earlier ones of its thread, and not before `ready` resolves. */
  function queueDelivery({ _id, _thread: { type, id } }: PendingComment, ready?: Promise<unknown>): void {
    const thread = `${type}:${id}`;
    const inTurn = turnsOf.get(thread) ?? createTurns();
    turnsOf.set(thread, inTurn);
    void inTurn(async () => {
      await ready;
      await deliver(_id);
    });
  }

  /**
   * Stores the text before writing the files, which takes a while: the app may end meanwhile, and messages
   * that are sent after this one must be stored behind it.
   */
  async function keep(message: PendingComment, { image, attachment }: Draft): Promise<void> {
    const { _payload: uploads } = message;
    await ready;
    await put(withoutFiles(message));
    const kept = [
      uploads.image && image && (await contents.keep(uploads.image.file, image.base64)),
      uploads.attachment && attachment && (await contents.keep(uploads.attachment.file, attachment.base64)),
    ];
    // If a file can't be stored, store only the text: a message with a missing file could not be sent later.
    if (filesOf(message).length > 0 && !kept.includes(false)) await put(message);
  }

  function tellOfFailed(isMeant: (message: PendingComment) => boolean): void {
    const left = state.get().messages.find((message) => message._status === 'failed' && isMeant(message));
    if (left && !session.hasEnded) announceDelivery({ message: left, comment: null });
  }

  function retry(id: string): void {
    const message = find(id);
    if (message?._status !== 'failed') return;
    update(id, { _status: 'sending', _refusal: undefined });
    void updateStored(message, { _refusal: undefined });
    queueDelivery(message);
  }

  const ready = load();

  return {
    get: state.get,
    subscribe: state.subscribe,
    ready,

    /** Shows the message at once, and delivers it after the earlier ones of its thread. */
    send(thread: ThreadRef & { title: string }, draft: Draft): void {
      const { text, image, attachment, replyTo } = draft;
      const { user } = state.get();
      const message: PendingComment = {
        _id: nextId(),
        _status: 'sending',
        _thread: thread,
        authorEmail: user?.email ?? '',
        authorName: user?.fullName,
        text,
        imageUrl: image && dataUrl(image.base64),
        fileUrl: null,
        fileName: attachment?.name ?? null,
        fileType: attachment?.type ?? null,
        fileSize: attachment?.size ?? null,
        reactions: [],
        replyTo: replyTo ?? null,
        createdAt: new Date(now()).toISOString(),
        _payload: {
          key: newKey(),
          image: image && uploadOf('chat-image.jpg', JPEG, 0),
          attachment: attachment && uploadOf(attachment.name, attachment.type, attachment.size),
          replyToId: replyTo?.commentId ?? null,
        },
      };
      state.set(({ messages }) => ({ messages: [...messages, message] }));
      queueDelivery(message, keep(message, draft));
    },

    retry,

    /**
     * Takes what the server has of a thread. If a failed message is there all the same, only its answer was lost: it is
     * sent again, and its key makes it count once. The same text may also have been written anew after the failure.
     */
    compare(thread: ThreadRef, arrived: readonly Comment[]): void {
      const isThere = ({ authorEmail, text, createdAt }: PendingComment) =>
        arrived.some(
          (other) =>
            !delivered.has(other._id) &&
            other.authorEmail === authorEmail &&
            other.text === text &&
            Date.parse(other.createdAt) > Date.parse(createdAt) - CLOCKS_DIFFER_MS,
        );
      const own = state.get().messages.filter(({ _thread }) => isSameThread(_thread, thread));
      // What is there may be the message that is just being sent.
      if (own.some(({ _status }) => _status === 'sending')) return;
      const lost = own.findLast((one) => one._mayHaveArrived && !one._refusal && isThere(one));
      if (lost) retry(lost._id);
    },

    discard(id: string): void {
      const message = find(id);
      if (message?._status === 'failed') drop(message);
    },

    /** Reports a failed message to whoever leaves its chat. */
    leave: (thread: ThreadRef) => tellOfFailed(({ _thread }) => isSameThread(_thread, thread)),

    /** Reports a message that an earlier run has left unsent. Of a refused one the user knows already. */
    async tellOfLeft(): Promise<void> {
      await ready;
      tellOfFailed(({ _refusal }) => !_refusal);
    },
  };
}

export type Outbox = ReturnType<typeof createOutbox>;

let latest: { session: Session; outbox: Outbox } | null = null;

/** The outbox of whoever is signed in now. */
export function currentOutbox(): Outbox {
  const session = currentSession();
  if (latest?.session !== session) latest = { session, outbox: createOutbox(session) };
  return latest.outbox;
}
