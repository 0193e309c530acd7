import { createListeners } from '../../listeners';
import type { RecordChange } from './apply-change';

/** `isDone` means that the server has accepted the change, so that it isn't in the queue. */
type Listener = (userId: string, change: RecordChange, isDone: boolean) => void;

const listeners = createListeners<Listener>();

/**
 * Emits the changes made on this device, in the order in which they are stored. Returns a function that
 * unsubscribes.
 */
export const subscribeLocalChanges = listeners.add;

export function announceChange(userId: string, change: RecordChange, isDone = false): void {
  listeners.emit(userId, change, isDone);
}
