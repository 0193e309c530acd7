import { processState } from '@/platform/process-state';
import { isDatabaseLocked } from '../database';
import { storeCopy } from '../offline';
import { etagsOf } from './answers';
import type { AppData } from './types';

type PersistState = { pending: Map<string, AppData>; running: Map<string, Promise<void>> };

const { pending, running } = processState<PersistState>('vemra.app-data.persist-state', () => ({
  pending: new Map(),
  running: new Map(),
}));

/** Stores the newest copy of a scope. If several come during a write, only the last of them is written. */
export function persist(userKey: string, scopeKey: string, data: AppData): Promise<void> {
  const key = `${userKey}:${scopeKey}`;
  pending.set(key, data);
  const writer = running.get(key) ?? write(key, userKey, scopeKey);
  running.set(key, writer);
  return writer;
}

/** Replaces the copy that is still to be written, if there is one. */
export function replacePending(userKey: string, scopeKey: string, data: AppData): void {
  const key = `${userKey}:${scopeKey}`;
  if (pending.has(key)) pending.set(key, data);
}

export const dropPendingWrites = (): void => pending.clear();

async function write(key: string, userKey: string, scopeKey: string): Promise<void> {
  while (pending.has(key)) {
    const first = pending.get(key);
    const latest = () => {
      const data = pending.get(key) ?? null;
      pending.delete(key);
      return data;
    };
    await storeCopy(userKey, scopeKey, latest, etagsOf).catch((error) => {
      // If the database doesn't even open, the copy is still here, and would be tried without end.
      if (pending.get(key) === first) pending.delete(key);
      if (!isDatabaseLocked(error)) console.error("Uygulama verisi cache'e yazılamadı:", error);
    });
  }
  running.delete(key);
}
