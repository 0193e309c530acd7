import { createTurns } from '@/data/concurrency/in-turn';
import { readStoredValue } from '@/data/stored-value';
import { keyValueStore } from '@/platform/storage/key-value-store';
import type { PendingComment } from './pending-comment';

// Don't keep unsent messages in a snapshot: a refused access and signing out delete snapshots.
const storeKey = (userId: string) => `vemra:unsent-messages:v1:${encodeURIComponent(userId)}`;

// One change at a time, across sign-ins too: each starts from what the one before it has stored.
const inTurn = createTurns();

const read = (userId: string): Promise<PendingComment[]> => readStoredValue(storeKey(userId), []);

/** One user's unsent messages, in the order in which they were written. */
export const readUnsent = (userId: string): Promise<PendingComment[]> => inTurn(() => read(userId));

export const changeUnsent = (
  userId: string,
  change: (messages: PendingComment[]) => PendingComment[],
): Promise<void> =>
  inTurn(async () => {
    const messages = change(await read(userId));
    if (messages.length === 0) return keyValueStore.delete(storeKey(userId));
    // The picture is stored in a file of its own; `imageUrl` is only there to show it.
    const stored = messages.map((message) => ({ ...message, imageUrl: null }));
    return keyValueStore.set(storeKey(userId), JSON.stringify(stored));
  }).catch((error) => console.error('Gönderilmemiş mesaj saklanamadı:', error));
