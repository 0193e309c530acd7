import { keyValueStore } from '@/platform/storage/key-value-store';

const isSameKind = <T extends object>(value: unknown, example: T): value is T =>
  typeof value === 'object' && value !== null && Array.isArray(value) === Array.isArray(example);

/**
 * Reads a list or an object that is changed and written back. Damaged text counts as `empty`, so that the
 * next write can replace it. Throws if the device can't read: that write would otherwise delete everything.
 */
export async function readStoredValue<T extends object>(key: string, empty: T): Promise<T> {
  const text = await keyValueStore.get(key);
  if (!text) return empty;
  try {
    const value: unknown = JSON.parse(text);
    return isSameKind(value, empty) ? value : empty;
  } catch (error) {
    console.warn(`"${key}" okunamadı:`, error);
    return empty;
  }
}
