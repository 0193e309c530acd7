import { now } from '@/platform/clock';
import { createListeners } from '../listeners';
import {
  applyChange,
  applyPendingOperations,
  connectShownCopies,
  forgetStoredCopies,
  type Ledger,
  ledgerOf,
  recordOf,
  subscribeLocalChanges,
} from '../offline';
import { dropPendingWrites, persist, replacePending } from './persist';
import { scopeKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

type Listener = (data: AppData, filter: AppDataFilter) => void;
type Entry = { userKey: string; filter: AppDataFilter; data: AppData | null };

const entries = new Map<string, Entry>();
/**
 * The server ids that each person's copies in memory already use. If the ledger has a newer map, the copies
 * may still contain local ids.
 */
const adopted = new Map<string, Ledger['serverIds']>();
const listeners = createListeners<Listener>();
let currentUserKey = '';
let currentFilter: AppDataFilter = {};
let resetAt = 0;

export const getResetTime = (): number => resetAt;
export const getCurrentFilter = (): AppDataFilter => currentFilter;
export const getCurrentUserKey = (): string => currentUserKey;

export function setCurrentScope(userKey: string, filter: AppDataFilter): void {
  currentUserKey = userKey;
  currentFilter = filter;
}

const keyOf = (userKey: string, filter: AppDataFilter) => `${userKey}:${scopeKeyOf(filter)}`;

/** The copy of a scope: null if there is none, undefined if it wasn't read yet. */
export const copyOf = (userKey: string, filter: AppDataFilter): AppData | null | undefined =>
  entries.get(keyOf(userKey, filter))?.data;

function setCopy(userKey: string, filter: AppDataFilter, data: AppData | null): void {
  entries.set(keyOf(userKey, filter), { userKey, filter, data });
}

/** Puts a copy from storage into memory. Apply the queue to it first. Listeners aren't notified. */
export function setStoredCopy(userKey: string, filter: AppDataFilter, data: AppData | null): void {
  const isFirst = ![...entries.values()].some((entry) => entry.userKey === userKey && entry.data);
  if (isFirst) adopted.set(userKey, ledgerOf(userKey).serverIds);
  setCopy(userKey, filter, data);
}

function show(userKey: string, filter: AppDataFilter, data: AppData): void {
  setCopy(userKey, filter, data);
  listeners.emit(data, filter);
}

/** Replaces a copy in memory, notifies the screens, and stores it. */
export function commit(userKey: string, filter: AppDataFilter, data: AppData): void {
  show(userKey, filter, data);
  if (userKey) persist(userKey, scopeKeyOf(filter), data);
}

/** Like `commit`, but doesn't notify the screens: only timestamps have changed. */
export function renew(userKey: string, filter: AppDataFilter, data: AppData): void {
  setCopy(userKey, filter, data);
  if (userKey) persist(userKey, scopeKeyOf(filter), data);
}

/** The copy of the scope that was read last. */
export const getAppDataSnapshot = (): AppData | null => copyOf(currentUserKey, currentFilter) ?? null;

let copies: readonly AppData[] = [];

/** The copies of all scopes that were read; the same list until one of them changes. */
export function getAppDataCopies(): readonly AppData[] {
  const present = [...entries.values()].flatMap(({ userKey, data }) =>
    userKey === currentUserKey && data ? [data] : [],
  );
  const isSame = present.length === copies.length && present.every((data, place) => data === copies[place]);
  if (!isSame) copies = present;
  return copies;
}

/** Notifies of every change of any scope's copy. Returns a function that unsubscribes. */
export const subscribeAppDataCache = listeners.add;

connectShownCopies((userId, type, id) => {
  const copies = [...entries.values()].flatMap(({ userKey, data }) => {
    const copy = userKey === userId && data ? recordOf(data, type, id) : null;
    return copy ? [{ copy, at: data?._syncedAt ?? 0 }] : [];
  });
  // Several scopes may have the record: its newest copy is the one that the person has seen.
  copies.sort((one, other) => Number(other.copy.__v) - Number(one.copy.__v) || other.at - one.at);
  return copies[0]?.copy ?? null;
});

/** What a person's copies in memory cover. */
export const filtersOf = (userKey: string): AppDataFilter[] =>
  [...entries.values()].flatMap((entry) => (entry.userKey === userKey && entry.data ? [entry.filter] : []));

type Rule = (data: AppData, filter: AppDataFilter, isCurrent: boolean) => AppData | null;

/** Changes every cached copy for which the rule gives a new one. */
export function updateScopes(rule: Rule): void {
  const currentKey = keyOf(currentUserKey, currentFilter);
  for (const [key, { userKey, filter, data }] of [...entries]) {
    const changed = data && rule(data, filter, key === currentKey);
    if (changed && changed !== data) commit(userKey, filter, changed);
  }
}

function changeCopies(
  userId: string,
  rule: (data: AppData, scopeKey: string) => AppData,
  put: typeof commit,
): void {
  adopted.set(userId, ledgerOf(userId).serverIds);
  for (const { userKey, filter, data } of [...entries.values()]) {
    if (!data || userKey !== userId) continue;
    const changed = rule(data, scopeKeyOf(filter));
    if (changed !== data) put(userKey, filter, changed);
  }
}

subscribeLocalChanges((userId, change, isDone) => {
  const ledger = ledgerOf(userId);
  if (isDone) {
    changeCopies(
      userId,
      (data, scopeKey) => {
        const known = recordOf(data, change.resourceType, change.resourceId);
        // A newer copy has this change already, and later ones that must not be undone.
        if (Number(known?.__v) > Number(change.fields.__v)) return data;
        return applyPendingOperations(applyChange(data, change, scopeKey), scopeKey, ledger);
      },
      commit,
    );
    return;
  }
  const knowsAllIds = adopted.get(userId) === ledger.serverIds;
  // Show the change without storing the copies: the queue is applied to every copy that is read from storage.
  changeCopies(
    userId,
    (data, scopeKey) =>
      knowsAllIds ? applyChange(data, change, scopeKey) : applyPendingOperations(data, scopeKey, ledger),
    (userKey, filter, data) => {
      show(userKey, filter, data);
      replacePending(userKey, scopeKeyOf(filter), data);
    },
  );
});

/** Updates all copies after a sync pass or a resolved conflict: records may have new ids, or be gone. */
export function applyDecisions(userId: string): void {
  const ledger = ledgerOf(userId);
  changeCopies(userId, (data, scopeKey) => applyPendingOperations(data, scopeKey, ledger), commit);
}

export function forgetCopies(): void {
  resetAt = now();
  entries.clear();
  dropPendingWrites();
  forgetStoredCopies();
  currentFilter = {};
}
