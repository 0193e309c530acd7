import type { Comment } from '@/data/api';
import { createListeners } from '@/data/listeners';
import { isSameThread, type ThreadRef } from '../thread/thread-ref';
import type { PendingComment } from './pending-comment';

/** The end of a delivery. `comment` is the server's copy of the message, or null if sending failed. */
export type Delivery = { message: PendingComment; comment: Comment | null };

const listeners = createListeners<(delivery: Delivery) => void>();

/** Tells when a message was delivered or has failed. Returns a function that unsubscribes. */
export const watchDeliveries = listeners.add;

export function announceDelivery(delivery: Delivery): void {
  listeners.emit(delivery);
}

const shown = new Set<ThreadRef>();

/** Marks the thread as shown on the screen until the returned function is called. */
export function showThread(thread: ThreadRef): () => void {
  const entry = { ...thread };
  shown.add(entry);
  return () => void shown.delete(entry);
}

export const isShown = (thread: ThreadRef): boolean =>
  [...shown].some((other) => isSameThread(other, thread));
