import { idOf } from '../database';
import { isSame } from '../is-same';
import type { AppData } from './types';

type Fields = Record<string, unknown>;

const isObject = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Returns `after` with equal records replaced by those of `before`, or `before` itself if all are equal. */
export function keptList<T>(before: T[], after: T[]): T[] {
  let byId: Map<string, T> | undefined;
  const find = (record: T, place: number) => {
    const id = idOf(record);
    if (idOf(before[place]) === id) return before[place];
    byId ??= new Map(before.map((known) => [idOf(known), known]));
    return byId.get(id);
  };
  const records = after.map((record, place) => {
    const known = find(record, place);
    return known && isSame(known, record) ? known : record;
  });
  const isKept =
    records.length === before.length && records.every((record, place) => record === before[place]);
  return isKept ? before : records;
}

function kept(before: unknown, after: unknown): unknown {
  if (Array.isArray(before) && Array.isArray(after)) return keptList(before, after);
  if (!isObject(before) || !isObject(after) || Array.isArray(before) || Array.isArray(after)) return after;
  const fields = Object.entries(after).map(([name, value]) => [name, kept(before[name], value)] as const);
  const isKept =
    fields.length === Object.keys(before).length && fields.every(([name, value]) => value === before[name]);
  return isKept ? before : Object.fromEntries(fields);
}

// Timestamps: copies that differ in nothing else count as equal.
const AGES = ['updatedAt', '_syncedAt', '_validatedAt'];

/** Whether two copies consist of the same objects, not just of equal ones. */
export const hasSameParts = (one: AppData, other: AppData): boolean =>
  (Object.keys({ ...one, ...other }) as (keyof AppData)[]).every(
    (name) => AGES.includes(name) || Object.is(one[name], other[name]),
  );

/**
 * Returns `after`, but with the same objects as in `before` wherever both are equal, so that these are
 * neither drawn nor stored again. `isNews` tells whether anything differs.
 */
export function keepUnchanged(before: AppData, after: AppData): { data: AppData; isNews: boolean } {
  const names = Object.keys({ ...before, ...after }) as (keyof AppData)[];
  const data = { ...after } as Fields;
  let isNews = false;
  for (const name of names) {
    if (AGES.includes(name)) continue;
    if (name in after) data[name] = kept(before[name], after[name]);
    isNews ||= !isSame(before[name], data[name]);
  }
  return { data: data as AppData, isNews };
}
