import type { LaidChange } from './lay-over';

/** `isDone` tells that the server has taken the change; otherwise it waits in the queue. */
type Listener = (userId: string, change: LaidChange, isDone: boolean) => void;

const listeners = new Set<Listener>();

/** Tells of each change made here, before the database has its next turn. */
export function subscribeLocalChanges(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function announceChange(userId: string, change: LaidChange, isDone = false): void {
  for (const listener of [...listeners]) listener(userId, change, isDone);
}
