import type { Id } from '../../records';
import { LOCAL_IDS } from './local-ids';

// Only these fields refer to records. Text that people write may look like an id, and must stay as it is.
export const isReferenceField = (name: string): boolean =>
  name === '_id' || name === 'id' || name === 'key' || /[a-z]Ids?$/.test(name);

type ChangeId = (id: Id) => Id;

/** Replaces the local ids in the reference fields of a value. Parts without any are shared, not copied. */
export function mapLocalIds<T>(value: T, change: ChangeId, isReference = false): T {
  if (typeof value === 'string') return (isReference ? value.replace(LOCAL_IDS, change) : value) as T;
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) {
    const changed = value.map((entry) => mapLocalIds(entry, change, isReference));
    return (changed.some((entry, i) => entry !== value[i]) ? changed : value) as T;
  }
  const changes: Record<string, unknown> = {};
  for (const [name, entry] of Object.entries(value)) {
    const changed = mapLocalIds(entry, change, isReferenceField(name));
    if (changed !== entry) changes[name] = changed;
  }
  return Object.keys(changes).length > 0 ? { ...value, ...changes } : value;
}

const found = new WeakMap<object, readonly Id[]>();

/** The local ids that a body refers to. Bodies never change, so each is searched only once. */
export function localIdsIn(body: object): readonly Id[] {
  const known = found.get(body);
  if (known) return known;
  const ids = new Set<Id>();
  mapLocalIds(body, (id) => {
    ids.add(id);
    return id;
  });
  found.set(body, [...ids]);
  return [...ids];
}

/** Replaces the local ids in a server path, where they may be percent-encoded. */
export const mapLocalIdsInPath = (path: string, change: ChangeId): string =>
  path.replace(/[^/?&=]*local[^/?&=]*/g, (part) => {
    const text = decodeURIComponent(part);
    const changed = text.replace(LOCAL_IDS, change);
    return changed === text ? part : encodeURIComponent(changed);
  });
