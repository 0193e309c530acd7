import { now } from '@/platform/clock';
import type { ReminderList, ReminderQuery } from '../api';
import { isWithin } from '../freshness';
import { createListeners } from '../listeners';
import { subscribeLocalChanges } from '../offline';

type Fetcher = () => Promise<ReminderList>;
type ChangeListener = (workspaceId?: string) => void;

const FRESH_MS = 45_000;
const WARM_QUERY: ReminderQuery = { limit: 100 };

const answers = new Map<string, { at: number; value: ReminderList }>();
const inFlight = new Map<string, Promise<ReminderList>>();
const listeners = createListeners<ChangeListener>();

const keyOf = (query: ReminderQuery = {}): string =>
  Object.entries(query)
    .filter(([, value]) => value !== null && value !== undefined && value !== '')
    .sort(([a], [b]) => a.localeCompare(b))
    .map(([name, value]) => `${name}:${value}`)
    .join('|');

async function fetchAnswer(key: string, fetcher: Fetcher): Promise<ReminderList> {
  const asked = fetcher();
  inFlight.set(key, asked);
  // An answer that was invalidated meanwhile still goes to its callers, but isn't cached.
  const isCurrent = () => inFlight.get(key) === asked;
  try {
    const value = await asked;
    if (isCurrent()) answers.set(key, { at: now(), value });
    return value;
  } finally {
    if (isCurrent()) inFlight.delete(key);
  }
}

/** The stored answer while it is young, else the server's. `fresh` always asks. */
export async function cachedReminders(
  query: ReminderQuery | undefined,
  fetcher: Fetcher,
  { fresh = false }: { fresh?: boolean } = {},
): Promise<ReminderList> {
  const key = keyOf(query);
  const stored = answers.get(key);
  if (!fresh && stored && isWithin(FRESH_MS, stored.at)) return stored.value;
  return inFlight.get(key) ?? fetchAnswer(key, fetcher);
}

export const peekCachedReminders = (query?: ReminderQuery): ReminderList | null =>
  answers.get(keyOf(query))?.value ?? null;

/** Gives what is known and brings it up to date in the background. */
export async function warmReminderCache(fetcher: Fetcher): Promise<ReminderList | null> {
  const known = peekCachedReminders(WARM_QUERY);
  cachedReminders(WARM_QUERY, fetcher, { fresh: true }).catch(() => {});
  return known;
}

/** Drops answers that a change in that workspace may have made outdated, and notifies the screens. */
export function invalidateReminders(workspaceId?: string): void {
  const concerns = (key: string) =>
    !workspaceId || !key.includes('workspaceId:') || key.split('|').includes(`workspaceId:${workspaceId}`);
  for (const store of [answers, inFlight]) {
    for (const key of store.keys()) if (concerns(key)) store.delete(key);
  }
  listeners.emit(workspaceId);
}

export const subscribeReminderChanges = listeners.add;

/** At the end of a session: the next user gets nothing of it, not even a late answer. */
export function clearReminderCache(): void {
  answers.clear();
  inFlight.clear();
}

/** These leave a record where it is. After any other change, what a reminder is about may be gone, or back. */
const STAYS = ['create', 'update', 'progress'];
let isNoted = false;

subscribeLocalChanges((_userId, { operationType }, isDone) => {
  if (!isDone || isNoted || STAYS.includes(operationType)) return;
  isNoted = true;
  // A bulk call tells of many changes at once.
  void Promise.resolve().then(() => {
    isNoted = false;
    invalidateReminders();
  });
});
