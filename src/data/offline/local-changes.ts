import type { LaidChange } from './lay-over';

type Listener = (userId: string, change: LaidChange) => void;

const listeners = new Set<Listener>();

/** Tells of each change that was queued, before the database has its next turn. */
export function subscribeLocalChanges(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function announceChange(userId: string, change: LaidChange): void {
  for (const listener of [...listeners]) listener(userId, change);
}
