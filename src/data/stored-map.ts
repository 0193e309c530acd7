import { keyValueStore } from '@/platform/storage/key-value-store';
import { createTurns } from './concurrency/in-turn';
import { readStoredValue } from './stored-value';

/** A small map, stored on the device. Reading skips old entries, and the next change deletes them. */
export function createStoredMap<T>(key: string, isKept: (value: T) => boolean) {
  const inTurn = createTurns();

  async function read(): Promise<Record<string, T>> {
    const stored = await readStoredValue<Record<string, T>>(key, {});
    return Object.fromEntries(Object.entries(stored).filter(([, value]) => isKept(value)));
  }

  return {
    read: () => read().catch(() => ({}) as Record<string, T>),
    /** Null deletes the entry. */
    change: (name: string, value: T | null) =>
      inTurn(async () => {
        const { [name]: _old, ...others } = await read();
        const map = value === null ? others : { ...others, [name]: value };
        await keyValueStore.set(key, JSON.stringify(map));
      }),
  };
}
