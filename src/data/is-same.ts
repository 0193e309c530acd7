const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Deep equality. A missing field isn't equal to an undefined one. */
export function isSame(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, place) => isSame(entry, other[place]));
  }
  if (!isObject(one) || !isObject(other) || Array.isArray(one) || Array.isArray(other)) return false;
  for (const name in other) if (!(name in one && isSame(one[name], other[name]))) return false;
  for (const name in one) if (!(name in other)) return false;
  return true;
}

/** One form for a field that says nothing: it may be missing, `null`, an empty text or an empty list. */
export const orNothing = (value: unknown): unknown =>
  value === undefined || value === '' || (Array.isArray(value) && value.length === 0) ? null : value;

/** Whether a field says the same in two copies of a record. An older copy may lack it. */
export const isSameContent = (one: unknown, other: unknown): boolean =>
  JSON.stringify(orNothing(one)) === JSON.stringify(orNothing(other));
