import { now } from '@/platform/clock';
import type { CacheDataType } from '../freshness';
import { commit, copyOf, getCurrentFilter, getCurrentUserKey, setCopy } from './memory';
import { persist } from './persist';
import { emptyData, scopeKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

/** A screen has just loaded data of these types by itself: they count as fresh. */
export function markDataValidated(
  types: CacheDataType | CacheDataType[],
  filter: AppDataFilter = getCurrentFilter(),
): void {
  const userKey = getCurrentUserKey();
  const copy = copyOf(userKey, filter);
  if (!copy) return;
  const at = now();
  const stamps = Object.fromEntries([types].flat().map((type) => [type, at]));
  const data = { ...copy, _validatedAt: { ...copy._validatedAt, ...stamps } };
  setCopy(userKey, filter, data);
  if (userKey) persist(userKey, scopeKeyOf(filter), data);
}

const isComplete = ({ projects, notes, checklists }: Partial<AppData>): boolean =>
  [projects, notes, checklists].every(Array.isArray);

/** Lays what a screen has loaded over a scope's copy. Alone, only a complete part is kept. */
export function mergeAppDataCache(
  partial: Partial<AppData> | null | undefined,
  { filter = getCurrentFilter(), fetchedAt }: { filter?: AppDataFilter; fetchedAt?: number } = {},
): AppData | null {
  const userKey = getCurrentUserKey();
  const copy = copyOf(userKey, filter) ?? null;
  if (!partial) return copy;
  const currentUser = partial.currentUser ?? copy?.currentUser ?? null;
  const merged: AppData = { ...emptyData(), ...copy, ...partial, currentUser, updatedAt: now() };
  if (!copy && !isComplete(partial)) return merged;
  if (isComplete(partial) && fetchedAt) merged._syncedAt = fetchedAt;
  commit(userKey, filter, merged);
  return merged;
}
