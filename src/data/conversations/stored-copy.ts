import { COPIES } from '@/platform/storage/copies';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { isSame } from '../is-same';
import { logFailure } from './failures';
import type { ConversationCacheData, ConversationSummary } from './types';

const VERSION = 4;

const storeKey = (userKey: string) => `${COPIES.conversations}v${VERSION}:${encodeURIComponent(userKey)}`;

/** The stored copy, as this run last read or wrote it. */
let stored: { userKey: string; data: ConversationCacheData } | null = null;

export async function readStoredCopy(userKey: string): Promise<ConversationCacheData | null> {
  try {
    const entry = JSON.parse((await keyValueStore.get(storeKey(userKey))) ?? 'null');
    const data = entry?.version === VERSION && entry.email === userKey ? (entry.data ?? null) : null;
    stored = data && { userKey, data };
    return data;
  } catch (error) {
    logFailure('cacheRead', error);
    return null;
  }
}

export async function writeStoredCopy(userKey: string, copy: ConversationCacheData): Promise<void> {
  const data = { ...copy, items: copy.items.map(short), availableItems: copy.availableItems.map(short) };
  // Most refreshes bring nothing new, and need no write.
  if (stored?.userKey === userKey && isSame({ ...stored.data, updatedAt: data.updatedAt }, data)) return;
  const entry = { userKey, data };
  stored = entry;
  try {
    await keyValueStore.set(storeKey(userKey), JSON.stringify({ version: VERSION, email: userKey, data }));
  } catch (error) {
    if (stored === entry) stored = null;
    logFailure('cachePersist', error);
  }
}

/** A summary without its thread: whole threads would soon outgrow what a phone keeps in one entry. */
const short = ({ messages: _, ...summary }: ConversationSummary) => summary;

export function deleteStoredCopy(userKey: string): Promise<void> {
  stored = null;
  return keyValueStore.delete(storeKey(userKey));
}
