import { createListeners } from '../../listeners';
import type { RecordChange } from './apply-change';

/** `isDone` tells that the server has taken the change; otherwise it waits in the queue. */
type Listener = (userId: string, change: RecordChange, isDone: boolean) => void;

const listeners = createListeners<Listener>();

/** Tells of each change made here, before the database has its next turn. */
export const subscribeLocalChanges = listeners.add;

export function announceChange(userId: string, change: RecordChange, isDone = false): void {
  listeners.emit(userId, change, isDone);
}
