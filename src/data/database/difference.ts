import { idOf } from './entity-rows';

type Fields = Record<string, unknown>;

/** The changes that turn one version of a copy into the next. Records in lists are matched by id. */
export type Difference =
  | { value: unknown }
  | { fields: Record<string, Difference>; lost: string[] }
  | { gone: string[]; put: [place: number, record: unknown][] };

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Null if both are equal. Parts that are the same object aren't searched. */
export function differenceOf(before: unknown, after: unknown): Difference | null {
  if (Object.is(before, after)) return null;
  if (Array.isArray(before) && Array.isArray(after)) return listDifference(before, after);
  if (isRecord(before) && isRecord(after)) return fieldDifference(before, after);
  return { value: after };
}

function fieldDifference(before: Fields, after: Fields): Difference | null {
  const fields: Record<string, Difference> = {};
  const lost = Object.keys(before).filter((name) => before[name] !== undefined && after[name] === undefined);
  for (const [name, value] of Object.entries(after)) {
    const difference = value === undefined ? null : differenceOf(before[name], value);
    if (difference) fields[name] = difference;
  }
  return lost.length > 0 || Object.keys(fields).length > 0 ? { fields, lost } : null;
}

function listDifference(before: unknown[], after: unknown[]): Difference | null {
  const isSame = (entry: unknown, place: number) => differenceOf(before[place], entry) === null;
  if (before.length === after.length && after.every(isSame)) return null;
  const old = before.map(idOf);
  const ids = after.map(idOf);
  const present = new Set(ids);
  if (present.size < ids.length || new Set(old).size < old.length || present.has('')) return { value: after };

  const put: [number, unknown][] = [];
  const moved = new Set<string>();
  const oldPlaces = new Map(old.map((id, place) => [id, place]));
  const newPlaces = new Map(ids.map((id, place) => [id, place]));
  let next = 0;
  for (const [place, id] of ids.entries()) {
    for (; next < old.length && old[next] !== id && !moved.has(id); next += 1) {
      const passed = old[next]!;
      if (!newPlaces.has(passed) || moved.has(passed)) continue;
      // Either `passed` or `id` was moved: assume that it is the one whose place changed more.
      if (newPlaces.get(passed)! - place <= (oldPlaces.get(id) ?? Number.POSITIVE_INFINITY) - next) break;
      moved.add(passed);
    }
    const isInTurn = old[next] === id && !moved.has(id);
    if (!isInTurn) moved.add(id);
    if (!isInTurn || differenceOf(before[next], after[place])) put.push([place, after[place]]);
    if (isInTurn) next += 1;
  }
  return { gone: old.filter((id) => !present.has(id)), put };
}

export function withDifference(before: unknown, difference: Difference): unknown {
  if ('value' in difference) return difference.value;
  if ('put' in difference) return withRecords(before as unknown[], difference);
  const after: Fields = { ...(before as Fields) };
  for (const name of difference.lost) delete after[name];
  for (const [name, change] of Object.entries(difference.fields)) {
    after[name] = withDifference(after[name], change);
  }
  return after;
}

function withRecords(
  before: unknown[],
  { gone, put }: { gone: string[]; put: [number, unknown][] },
): unknown[] {
  const replaced = new Set([...gone, ...put.map(([, record]) => idOf(record))]);
  const rest = before.filter((record) => !replaced.has(idOf(record)));
  const after: unknown[] = [];
  let taken = 0;
  for (const [place, record] of put) {
    while (after.length < place && taken < rest.length) after.push(rest[taken++]);
    after.push(record);
  }
  return after.concat(rest.slice(taken));
}

/** The new, changed and moved records of a difference, under the names of their lists. */
export function newRecordsOf(difference: Difference): unknown {
  if ('value' in difference) return difference.value;
  if ('put' in difference) return difference.put.map(([, record]) => record);
  return Object.fromEntries(
    Object.entries(difference.fields).map(([name, change]) => [name, newRecordsOf(change)]),
  );
}
