import { idOf } from '../database';
import { isSame } from '../is-same';
import type { AppData } from './types';

type Fields = Record<string, unknown>;

const isObject = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** A list that was made anew, with the records of the one before that say the same; or that very list. */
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

// They only tell how old a copy is.
const AGES = ['updatedAt', '_syncedAt', '_validatedAt'];

/** Whether two copies consist of the very same lists and values. */
export const hasSameParts = (one: AppData, other: AppData): boolean =>
  (Object.keys({ ...one, ...other }) as (keyof AppData)[]).every(
    (name) => AGES.includes(name) || Object.is(one[name], other[name]),
  );

/**
 * Gives a copy that was read anew with the very lists and records of the one before, where they say the same:
 * neither screens nor storage have any work with those. `isNews` tells whether anything is different at all.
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
