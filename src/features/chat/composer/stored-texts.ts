import { keyValueStore } from '@/platform/storage/key-value-store';

/** What was begun, by its place. */
export type Texts = Readonly<Record<string, string>>;

// Never in a snapshot: what was refused or signed out of takes those with it.
const storeKey = (userId: string) => `vemra:message-drafts:v1:${encodeURIComponent(userId)}`;

export async function readTexts(userId: string): Promise<Texts> {
  const stored: unknown = JSON.parse((await keyValueStore.get(storeKey(userId))) ?? '{}');
  return stored && typeof stored === 'object' ? (stored as Texts) : {};
}

export const storeTexts = (userId: string, texts: Texts): Promise<void> =>
  Object.keys(texts).length > 0
    ? keyValueStore.set(storeKey(userId), JSON.stringify(texts))
    : keyValueStore.delete(storeKey(userId));
