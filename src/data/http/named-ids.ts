import { classify, type Fields, isReferenceField, originalIdOf } from '../offline';
import type { Id } from '../records';

const ID = /[0-9a-f]{24}|local:[\w:-]+/gi;

function idsIn(value: unknown, isReference: boolean, ids: Set<Id>): void {
  if (typeof value === 'string') {
    if (isReference) for (const id of value.match(ID) ?? []) ids.add(id);
  } else if (Array.isArray(value)) {
    for (const entry of value) idsIn(entry, isReference, ids);
  } else if (typeof value === 'object' && value !== null) {
    for (const [name, entry] of Object.entries(value)) idsIn(entry, isReferenceField(name), ids);
  }
}

/**
 * The records whose earlier changes a request has to wait for: the one that it changes or, if it isn't a
 * plain change of one record, all that it names. Returns the ids that they had first, which never change.
 */
export function idsNamedBy(path: string, method: string, body: Fields): Id[] {
  const change = classify(path, method, body);
  if (change) return change.resourceId ? [originalIdOf(change.resourceId)] : [];
  const ids = new Set<Id>();
  idsIn(decodeURIComponent(path), true, ids);
  idsIn(body, false, ids);
  return [...ids].map(originalIdOf);
}

const ORDERS = ['/api/me/list-order', '/api/tasks/reorder'];

/** Takes records that the server doesn't know yet out of a list's order. Other requests can't spare them. */
export function withoutUnknownEntries(
  path: string,
  body: Fields,
  isUnknown: (entry: unknown) => boolean,
): Fields {
  if (!ORDERS.includes(path)) return body;
  const entries = Object.entries(body).map(([name, value]) => [
    name,
    Array.isArray(value) ? value.filter((entry) => !isUnknown(entry)) : value,
  ]);
  return Object.fromEntries(entries);
}
