import { cacheKey } from './cache-key';

/** The last known copy of single records, by id. */
export type RecordCache<T> = {
  merge(record: T): T;
  mergeAll(records: T[] | null | undefined): T[];
  get(id: string | null | undefined): T | null;
  all(): T[];
  remove(id: string | null | undefined): void;
  clear(): void;
};

export function makeRecordCache<T extends { _id?: string }>(): RecordCache<T> {
  const records = new Map<string, T>();

  /** A field that the new copy lacks keeps its value, so a short answer doesn't thin out a full record. */
  function merge(record: T): T {
    if (!record?._id) return record;
    const id = cacheKey(record._id);
    const merged = { ...records.get(id), ...record };
    records.set(id, merged);
    return merged;
  }

  return {
    merge,
    mergeAll(list) {
      for (const record of list ?? []) merge(record);
      return list ?? [];
    },
    get: (id) => (id ? (records.get(cacheKey(id)) ?? null) : null),
    all: () => [...records.values()],
    remove: (id) => void (id && records.delete(cacheKey(id))),
    clear: () => records.clear(),
  };
}
