import { keyValueStore } from '@/platform/storage/key-value-store';
import { logFailure } from './failures';
import type { ConversationCacheData, ConversationSummary } from './types';

const VERSION = 4;

const storeKey = (userKey: string) => `vemra:conversations:v${VERSION}:${encodeURIComponent(userKey)}`;

export async function readStoredCopy(userKey: string): Promise<ConversationCacheData | null> {
  try {
    const entry = JSON.parse((await keyValueStore.get(storeKey(userKey))) ?? 'null');
    return entry?.version === VERSION && entry.email === userKey ? (entry.data ?? null) : null;
  } catch (error) {
    logFailure('cacheRead', error);
    return null;
  }
}

export async function writeStoredCopy(userKey: string, copy: ConversationCacheData): Promise<void> {
  const data = { ...copy, items: copy.items.map(short), availableItems: copy.availableItems.map(short) };
  try {
    await keyValueStore.set(storeKey(userKey), JSON.stringify({ version: VERSION, email: userKey, data }));
  } catch (error) {
    logFailure('cachePersist', error);
  }
}

/** Whole threads would soon outgrow what a phone keeps in one entry. */
const short = ({ messages: _, ...summary }: ConversationSummary) => summary;

export const deleteStoredCopy = (userKey: string): Promise<void> => keyValueStore.delete(storeKey(userKey));
