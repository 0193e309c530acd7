import { now } from '@/platform/clock';
import { createListeners } from '../listeners';
import type { OperationSummary } from '../offline';

export type SyncStatusName =
  'current' | 'offline' | 'refreshing' | 'failed' | 'syncing' | 'pending' | 'sync-failed' | 'conflict';

export type SyncStatus = {
  status: SyncStatusName;
  error: unknown;
  summary: OperationSummary | null;
  updatedAt: number;
};

type Listener = (status: SyncStatus) => void;

const listeners = createListeners<Listener>();
let current: SyncStatus = { status: 'current', error: null, summary: null, updatedAt: 0 };

export function setSyncStatus(
  status: SyncStatusName,
  error: unknown = null,
  summary: OperationSummary | null = null,
): void {
  current = { status, error, summary, updatedAt: now() };
  listeners.emit(current);
}

export const getSyncStatus = (): SyncStatus => current;

/** Calls the listener at once, and with every new status. Returns a function that unsubscribes. */
export function subscribeSyncStatus(listener: Listener): () => void {
  const stop = listeners.add(listener);
  listener(current);
  return stop;
}
