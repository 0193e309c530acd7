import { keyValueStore } from '@/platform/storage/key-value-store';
import { readStoredValue } from '../stored-value';
import { type AppearanceInput, type Appearances, normalizeItems } from './appearance';

const PREFIX = '@vemra/workspace-card-appearances:v1:';

export type DeviceCopy = { items: Appearances; pending: Appearances };

type StoredCopy = Partial<Record<keyof DeviceCopy, Record<string, AppearanceInput>>>;

const EMPTY: DeviceCopy = { items: new Map(), pending: new Map() };

export async function readDeviceCopy(userId: string): Promise<DeviceCopy> {
  if (!userId) return EMPTY;
  const { items, pending } = await readStoredValue<StoredCopy>(PREFIX + userId, {});
  return {
    items: normalizeItems(Object.entries(items ?? {})),
    pending: normalizeItems(Object.entries(pending ?? {}), { includeNone: true }),
  };
}

/** A failed write is no failure for the user: the choice holds until the app ends. */
export async function writeDeviceCopy(userId: string, { items, pending }: DeviceCopy): Promise<void> {
  if (!userId) return;
  const text = JSON.stringify({ items: Object.fromEntries(items), pending: Object.fromEntries(pending) });
  await keyValueStore.set(PREFIX + userId, text).catch(() => undefined);
}
