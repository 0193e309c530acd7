import { COPIES } from '@/platform/storage/copies';
import { keyValueStore } from '@/platform/storage/key-value-store';

/** Where a window without a database keeps a copy of the content, as a browser's second tab does. */
export const fallbackKey = (userId: string, scopeKey: string) =>
  `${COPIES.content}v1:${encodeURIComponent(userId)}:${encodeURIComponent(scopeKey)}`;

/** Deletes these copies, of all people and versions unless `start` says which. */
export async function deleteFallbacks(start = COPIES.content): Promise<void> {
  const keys = await keyValueStore.keys();
  await keyValueStore.delete(...keys.filter((key) => key.startsWith(start)));
}
