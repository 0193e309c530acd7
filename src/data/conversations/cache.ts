import { now } from '@/platform/clock';
import { api, type ConversationSummaries } from '../api';
import { isWithin } from '../freshness';
import { isSame } from '../is-same';
import { createListeners } from '../listeners';
import type { AuthUser } from '../records';
import { currentSession, type Session } from '../session';
import { lowerTurkish } from '../turkish';
import { logFailure } from './failures';
import { deleteStoredCopy, readStoredCopy, writeStoredCopy } from './stored-copy';
import type { ConversationCacheData } from './types';

type Listener = (copy: ConversationCacheData) => void;

const FRESH_MS = 300_000;

let memory: { userKey: string; copy: ConversationCacheData | null } | null = null;
let running: Promise<ConversationCacheData | null> | null = null;
// Counters, not a flag: a change during a refresh must lead to another refresh.
let changes = 0;
let changesRead = 0;
let published = 0;
const listeners = createListeners<Listener>();

const keyOfUser = (user: AuthUser | null | undefined) => lowerTurkish((user?.email ?? '').trim());

export const userKeyOf = async (session: Session): Promise<string> =>
  keyOfUser((await session.signIn.credentials()).user);

/** Every listener gets each new copy. Returns a function that unsubscribes. */
export function subscribeConversationCache(listener: Listener): () => void {
  // Wrapped, so that a listener can subscribe twice, and each subscription ends on its own.
  const entry: Listener = (copy) => listener(copy);
  return listeners.add(entry);
}

/** The next refresh goes to the server. */
export function markConversationCacheDirty(): void {
  changes += 1;
}

/** The signed-in user's copy, from memory or the device. */
export async function hydrateConversationCache(): Promise<ConversationCacheData | null> {
  const session = currentSession();
  const userKey = await userKeyOf(session);
  if (!userKey || session.hasEnded) return null;
  if (memory?.userKey === userKey) return memory.copy;
  const copy = await readStoredCopy(userKey);
  if (session.hasEnded) return null;
  // A refresh may have been quicker.
  if (memory?.userKey !== userKey) memory = { userKey, copy };
  return memory.copy;
}

export function publishCopy(userKey: string, copy: ConversationCacheData): void {
  memory = { userKey, copy };
  published += 1;
  void writeStoredCopy(userKey, copy);
  listeners.emit(copy);
}

type UnreadCounts = ConversationCacheData['unreadCounts'];

/** Only the server can count what is unread: messages are read on other devices too, and deleted. */
export const takeInUnreadCounts = (unreadCounts: UnreadCounts): Promise<void> => recount(() => unreadCounts);

/** The server knows that the user has read this conversation. */
export const showConversationRead = (chatKey: string): Promise<void> =>
  recount(({ [chatKey]: _, ...others }) => others);

async function recount(change: (counts: UnreadCounts) => UnreadCounts): Promise<void> {
  const session = currentSession();
  const userKey = await userKeyOf(session);
  // A full refresh may bring older counts. If these are the older ones, the next poll brings others.
  await running?.catch(() => null);
  const copy = await hydrateConversationCache();
  if (session.hasEnded || !copy) return;
  const unreadCounts = change(copy.unreadCounts);
  if (isSame(copy.unreadCounts, unreadCounts)) return;
  publishCopy(userKey, { ...copy, unreadKeys: Object.keys(unreadCounts), unreadCounts });
}

/** Asks the server, unless the copy is young and nothing is known to have changed. */
export async function refreshConversationCache({
  force = false,
} = {}): Promise<ConversationCacheData | null> {
  const session = currentSession();
  const copy = await hydrateConversationCache();
  const userKey = await userKeyOf(session);
  if (!userKey || session.hasEnded) return null;
  if (!force && copy && changes === changesRead && isWithin(FRESH_MS, copy.updatedAt)) return copy;
  if (running) return running;
  const refresh = askUntilCurrent(session, userKey).finally(() => {
    if (running === refresh) running = null;
  });
  running = refresh;
  return refresh;
}

/** Asks once more if something changed while the request was in flight: the answer may lack it. */
async function askUntilCurrent(session: Session, userKey: string): Promise<ConversationCacheData | null> {
  const [changesBefore, publishedBefore] = [changes, published];
  const copy = await ask(session, userKey);
  // Plus one, since the answer itself was published too.
  const isCurrent = changes === changesBefore && published === publishedBefore + 1;
  return copy === null || isCurrent ? copy : ask(session, userKey);
}

async function ask(session: Session, userKey: string): Promise<ConversationCacheData | null> {
  const changesBefore = changes;
  const answer = await api.getConversationSummaries();
  if (session.hasEnded || (await userKeyOf(session)) !== userKey) return null;
  const copy = copyFrom(answer, userKey);
  changesRead = changesBefore;
  publishCopy(userKey, copy);
  return copy;
}

const copyFrom = (answer: ConversationSummaries, userKey: string): ConversationCacheData => ({
  items: answer.items ?? [],
  availableItems: answer.availableItems ?? answer.items ?? [],
  users: answer.users ?? [],
  workspaces: answer.workspaces ?? [],
  currentUserEmail: answer.currentUserEmail ?? userKey,
  unreadKeys: answer.unreadKeys ?? [],
  unreadCounts: answer.unreadCounts ?? {},
  updatedAt: answer.updatedAt ?? now(),
});

/** Gives what is stored and refreshes it in the background. */
export async function warmConversationCache(): Promise<ConversationCacheData | null> {
  const copy = await hydrateConversationCache();
  refreshConversationCache({ force: true }).catch((error) => logFailure('preload', error));
  return copy;
}

/** At the end of a session: nothing of it reaches the next user. */
export function clearConversationMemory(): void {
  memory = null;
  running = null;
}

/** Deletes what the device keeps of this user's conversations. */
export async function forgetStoredConversations(user: AuthUser | null | undefined): Promise<void> {
  const userKey = keyOfUser(user);
  if (userKey) await deleteStoredCopy(userKey);
}
