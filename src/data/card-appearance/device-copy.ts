import { keyValueStore } from '@/platform/storage/key-value-store';
import { type AppearanceInput, type Appearances, normalizeItems } from './appearance';

const PREFIX = '@vemra/workspace-card-appearances:v1:';

export type DeviceCopy = { items: Appearances; pending: Appearances };

type StoredCopy = Partial<Record<keyof DeviceCopy, Record<string, AppearanceInput>>> | null;

const EMPTY: DeviceCopy = { items: new Map(), pending: new Map() };

/** What can't be read counts as nothing stored. */
export async function readDeviceCopy(userId: string): Promise<DeviceCopy> {
  if (!userId) return EMPTY;
  try {
    const stored: StoredCopy = JSON.parse((await keyValueStore.get(PREFIX + userId)) ?? '{}');
    return {
      items: normalizeItems(Object.entries(stored?.items ?? {})),
      pending: normalizeItems(Object.entries(stored?.pending ?? {}), { includeNone: true }),
    };
  } catch {
    return EMPTY;
  }
}

/** A failed write is no failure for the user: the choice holds until the app ends. */
export async function writeDeviceCopy(userId: string, { items, pending }: DeviceCopy): Promise<void> {
  if (!userId) return;
  const text = JSON.stringify({ items: Object.fromEntries(items), pending: Object.fromEntries(pending) });
  await keyValueStore.set(PREFIX + userId, text).catch(() => undefined);
}
