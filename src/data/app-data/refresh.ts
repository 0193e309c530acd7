import { debounceRequest } from '../concurrency/request-coordinator';
import { isOffline } from '../connection/connectivity';
import { markSyncState } from '../database';
import { type CacheDataType, getLastDataMutationAt, isFresh, PAGE_REFRESH_DEBOUNCE_MS } from '../freshness';
import { answerName, waitForPendingMutations, watchPurges } from '../http';
import { createListeners } from '../listeners';
import { applyPendingOperations, ledgerOf, passSettled } from '../offline';
import type { Workspace } from '../records';
import { currentSession, type Session } from '../session';
import { setSyncStatus } from '../sync/sync-status';
import { forgetAnswers, noteAnswer } from './answers';
import { ask } from './ask';
import { agesAt, copyFromAnswer } from './from-answer';
import { hydrateAppDataCache } from './hydrate';
import { keepUnchanged } from './keep-unchanged';
import { commit, copyOf, filtersOf, getCurrentFilter, getResetTime, renew, setCurrentScope } from './memory';
import { emptyData, scopeKeyOf, userKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

export type RefreshOptions = {
  force?: boolean;
  filter?: AppDataFilter;
  dataType?: CacheDataType;
  priority?: 'normal' | 'high';
};

/** One read of a scope. Calls that come before it begins share it. */
type Run = { types: Set<CacheDataType>; result: Promise<AppData | null> };
type Scope = { session: Session; userKey: string; filter: AppDataFilter };

const waiting = new Map<string, Run>();
const last = new Map<string, Promise<unknown>>();
const asked = new Map<string, Promise<AppData | null>>();

const named = createListeners<(workspaces: readonly Workspace[]) => void>();

/** Calls the listener with the workspaces that an answer lists. Returns a function that unsubscribes. */
export const watchNamedWorkspaces = named.add;

export function forgetRefreshes(): void {
  waiting.clear();
  last.clear();
  asked.clear();
  forgetAnswers();
}

export const isCacheFresh = (validatedAt: number | undefined, dataType: CacheDataType = 'app'): boolean =>
  Number(validatedAt) > getResetTime() &&
  Number(validatedAt) > getLastDataMutationAt() &&
  isFresh(validatedAt, dataType);

/** Brings a scope's copy up to date with the server, unless it is fresh. */
export async function refreshAppData({
  force = false,
  filter = getCurrentFilter(),
  dataType = 'app',
  priority = 'normal',
}: RefreshOptions = {}): Promise<AppData | null> {
  const session = currentSession();
  const cached = await hydrateAppDataCache(filter);
  const userKey = await userKeyOf(session);
  if (!userKey || session.hasEnded) return null;
  const scope = { session, userKey, filter };
  const key = `${userKey}:${scopeKeyOf(filter)}:${dataType}`;
  if (!force) {
    if (isCacheFresh(cached?._validatedAt?.[dataType], dataType)) return cached;
    const running = asked.get(key);
    if (running) return running;
  }
  if (isOffline()) {
    setSyncStatus('offline');
    return cached;
  }
  const isUrgent = force || priority === 'high';
  const refresh = isUrgent
    ? joinRun(scope, dataType)
    : debounceRequest(`app-data:${key}`, PAGE_REFRESH_DEBOUNCE_MS, () => joinRun(scope, dataType));
  asked.set(key, refresh);
  try {
    return await refresh;
  } finally {
    if (asked.get(key) === refresh) asked.delete(key);
  }
}

function joinRun(scope: Scope, dataType: CacheDataType): Promise<AppData | null> {
  const key = `${scope.userKey}:${scopeKeyOf(scope.filter)}`;
  const joined = waiting.get(key);
  if (joined) {
    joined.types.add(dataType);
    return joined.result;
  }
  const types = new Set([dataType]);
  const begin = async () => {
    // Wait for a running pass to end, to read all that it changes in one go.
    await passSettled();
    await waitForPendingMutations();
    if (waiting.get(key) === run) waiting.delete(key);
    return read(scope, types);
  };
  const run: Run = { types, result: (last.get(key) ?? Promise.resolve()).then(begin, begin) };
  waiting.set(key, run);
  last.set(key, run.result);
  return run.result;
}

async function read({ session, userKey, filter }: Scope, types: Set<CacheDataType>): Promise<AppData | null> {
  const scopeKey = scopeKeyOf(filter);
  try {
    setSyncStatus('refreshing');
    // This write fails if the storage is full. The server's lists must be shown even then.
    await markSyncState(userKey, scopeKey, 'refreshing').catch(() => {});
    const { user } = await session.signIn.credentials();
    const question = { userKey, filter, withReminders: types.has('calendar') };
    const { answer, at } = await ask(question);
    if (session.hasEnded) return null;
    const previous = copyOf(userKey, filter);
    if (!answer) {
      if (previous) renew(userKey, filter, { ...previous, ...agesAt(at, types, previous) });
      setSyncStatus('current');
      return previous ?? null;
    }
    const copy = copyFromAnswer(answer, previous ?? emptyData(), { filter, types, at, user });
    const withPending = applyPendingOperations(copy, scopeKey, ledgerOf(userKey));
    const { data, isNews } = previous
      ? keepUnchanged(previous, withPending)
      : { data: withPending, isNews: true };
    setCurrentScope(userKey, getCurrentFilter());
    (isNews ? commit : renew)(userKey, filter, data);
    if (withPending === copy) noteAnswer(question, answerName(answer), data);
    setSyncStatus('current');
    if (answer.workspaces) named.emit(answer.workspaces);
    // If nothing is new, return the previous object, so that screens don't draw again.
    return isNews ? data : previous!;
  } catch (error) {
    if (session.hasEnded) return null;
    setSyncStatus(isOffline() ? 'offline' : 'failed', error);
    await markSyncState(userKey, scopeKey, 'failed', error).catch(() => {});
    throw error;
  }
}

/**
 * Reads everything again, and each scope in memory. Without stored copies, the app would open empty when there is no
 * connection, and a copy in memory could bring back what the person may no longer see.
 */
async function readAgain(): Promise<void> {
  const session = currentSession();
  const userKey = await userKeyOf(session);
  if (!userKey || session.hasEnded) return;
  const scopes = [{}, ...filtersOf(userKey)].map((filter) => ({ session, userKey, filter }));
  await Promise.all(scopes.map((scope) => joinRun(scope, 'app')));
}

watchPurges(() => void readAgain().catch(() => {}));

/** Returns the stored copy at once, and refreshes it in the background. */
export async function warmAppDataCache(
  filter: AppDataFilter = {},
  dataType: CacheDataType = 'app',
): Promise<AppData | null> {
  const copy = await hydrateAppDataCache(filter);
  refreshAppData({ filter, dataType }).catch((error) =>
    console.error('Arka plan veri yenilemesi başarısız:', error),
  );
  return copy;
}
