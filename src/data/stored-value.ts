import { keyValueStore } from '@/platform/storage/key-value-store';

const isSameKind = <T extends object>(value: unknown, example: T): value is T =>
  typeof value === 'object' && value !== null && Array.isArray(value) === Array.isArray(example);

/**
 * Reads a list or an object that the caller will change and write back. Damaged text counts as `empty`.
 * Throws if the device can't read: taken for `empty`, the stored value would be lost with the next write.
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
