import { now } from '@/platform/clock';
import { idOf } from '../database';
import type { CacheDataType } from '../freshness';
import { applyPendingOperations, type Ledger, ledgerOf, waitingChanges } from '../offline';
import { commit, copyOf, getCurrentFilter, getCurrentUserKey, renew } from './memory';
import { emptyData, scopeKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

/** For screens that have just loaded something by themselves: marks its data types as fresh. */
export function markDataValidated(
  types: CacheDataType | CacheDataType[],
  filter: AppDataFilter = getCurrentFilter(),
): void {
  const userKey = getCurrentUserKey();
  const copy = copyOf(userKey, filter);
  if (!copy) return;
  const at = now();
  const stamps = Object.fromEntries([types].flat().map((type) => [type, at]));
  renew(userKey, filter, { ...copy, _validatedAt: { ...copy._validatedAt, ...stamps } });
}

const isComplete = ({ projects, notes, checklists }: Partial<AppData>): boolean =>
  [projects, notes, checklists].every(Array.isArray);

/** Merges what a screen has loaded into a scope's copy. If there is none yet, only complete data is kept. */
export function mergeAppDataCache(
  partial: Partial<AppData> | null | undefined,
  { filter = getCurrentFilter(), fetchedAt }: { filter?: AppDataFilter; fetchedAt?: number } = {},
): AppData | null {
  const userKey = getCurrentUserKey();
  const copy = copyOf(userKey, filter) ?? null;
  if (!partial) return copy;
  const ledger = ledgerOf(userKey);
  const currentUser = partial.currentUser ?? copy?.currentUser ?? null;
  const loaded = copy ? withMovedRecords(partial, copy, ledger) : partial;
  const merged: AppData = { ...emptyData(), ...copy, ...loaded, currentUser, updatedAt: now() };
  const data = applyPendingOperations(merged, scopeKeyOf(filter), ledger);
  if (!copy && !isComplete(partial)) return data;
  if (isComplete(partial) && fetchedAt) data._syncedAt = fetchedAt;
  commit(userKey, filter, data);
  return data;
}

/** Keeps records whose move into a list is still pending: the server doesn't list them there yet. */
function withMovedRecords(partial: Partial<AppData>, copy: AppData, ledger: Ledger): Partial<AppData> {
  const waiting = new Set(waitingChanges(ledger).map(({ resourceId }) => resourceId));
  if (waiting.size === 0) return partial;
  const entries = Object.entries(partial).map(([name, loaded]) => {
    const known: unknown = copy[name as keyof AppData];
    if (!Array.isArray(loaded) || !Array.isArray(known)) return [name, loaded];
    const listed = new Set(loaded.map(idOf));
    const moved = known.filter((record) => waiting.has(idOf(record)) && !listed.has(idOf(record)));
    return [name, [...moved, ...loaded]];
  });
  return Object.fromEntries(entries);
}
