import { isOffline } from '../connection/connectivity';
import type { Etags } from '../database';
import { getLastDataMutationAt } from '../freshness';
import { isSame } from '../is-same';
import { applyPendingOperations, ledgerOf, openLedger, readStoredCopy } from '../offline';
import { currentSession, type Session } from '../session';
import { noteStoredEtags } from './answers';
import { copyOf, setCurrentScope, setStoredCopy } from './memory';
import { emptyData, scopeKeyOf, userKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';
import { workspaceOfScope, workspacePart } from './workspace-part';

const reads = new Map<string, Promise<AppData | null>>();
export const forgetReads = (): void => reads.clear();

/** Null for a copy older than this device's last change, unless `allowStale` is set or the app is offline. */
function servable(copy: AppData | null, allowStale: boolean): AppData | null {
  const isStale = copy !== null && (copy._syncedAt ?? 0) < getLastDataMutationAt();
  return isStale && !allowStale && !isOffline() ? null : copy;
}

/** Gives a scope's copy from memory or storage, and makes the scope the current one. */
export async function hydrateAppDataCache(
  filter: AppDataFilter = {},
  { allowStale = false }: { allowStale?: boolean } = {},
): Promise<AppData | null> {
  const session = currentSession();
  const userKey = await userKeyOf(session);
  if (!userKey || session.hasEnded) return null;
  setCurrentScope(userKey, filter);
  const known = copyOf(userKey, filter);
  if (known !== undefined) return servable(known, allowStale);
  const key = `${userKey}:${scopeKeyOf(filter)}`;
  const running = reads.get(key) ?? readCopy(session, userKey, filter);
  reads.set(key, running);
  const copy = await running;
  if (reads.get(key) === running) reads.delete(key);
  return servable(copy, allowStale);
}

/**
 * For a workspace without a copy of its own: its part of the copy of everything. Returned as a function, so
 * that `readCopy` can read the part and the queue without an `await` in between.
 */
async function readPartOfAll(userKey: string, scopeKey: string): Promise<() => AppData | null> {
  const workspaceId = await workspaceOfScope(userKey, scopeKey);
  if (!workspaceId) return () => null;
  const stored = copyOf(userKey, {}) ? null : await readStoredCopy<AppData>(userKey, scopeKeyOf({}));
  return () => {
    const all = copyOf(userKey, {}) ?? stored?.present();
    return all ? workspacePart(all, workspaceId) : null;
  };
}

async function readCopy(session: Session, userKey: string, filter: AppDataFilter): Promise<AppData | null> {
  const scopeKey = scopeKeyOf(filter);
  // Undefined if the read fails: the next call tries again.
  let copy: AppData | null | undefined;
  let etags: Etags = {};
  try {
    await openLedger(userKey);
    const { user } = await session.signIn.credentials();
    const own = await readStoredCopy<AppData>(userKey, scopeKey);
    const part = own.present() ? null : await readPartOfAll(userKey, scopeKey);
    // No `await` between reading the copy and the queue: a change accepted meanwhile would be in neither.
    const stored = own.present() ?? part?.();
    copy = null;
    if (stored) {
      const data = applyPendingOperations(stored, scopeKey, ledgerOf(userKey));
      copy = { ...emptyData(), ...data, currentUser: { ...data.currentUser, ...user }, _validatedAt: {} };
      const isAsStored = data === own.present() && isSame(copy.currentUser, data.currentUser);
      if (isAsStored) etags = own.etags();
    }
  } catch (error) {
    console.error("Uygulama verisi cache'den okunamadı:", error);
  }
  if (session.hasEnded) return null;
  // What was put into memory meanwhile is newer.
  const present = copyOf(userKey, filter);
  if (present) return present;
  if (copy !== undefined) setStoredCopy(userKey, filter, copy);
  if (copy) noteStoredEtags(etags, copy);
  return copy ?? null;
}
