import { CONTENT_FIELDS } from '../content-fields';
import { idOf } from '../database';
import { isSameContent } from '../is-same';
import { type Fields, onlySaved, type SavedItem, savedValues } from '../offline';
import type { SyncConflict } from './list-conflicts';

type Items = readonly SavedItem[];

/** Whose version counts if both sides changed the same item differently. */
type Winner = 'local' | 'server';

const byKey = (items: Items): Map<string, SavedItem> =>
  new Map(items.map((item, place) => [idOf(item) || item.localKey || `new ${place}`, item]));

const changes = (item: SavedItem, before: SavedItem) =>
  CONTENT_FIELDS.item.filter((name) => !isSameContent(item[name], before[name]));

/** Merges one item. Undefined if one side has removed it, null if the sides disagree and neither wins. */
function joinItem(
  before: SavedItem | undefined,
  mine: SavedItem | undefined,
  theirs: SavedItem | undefined,
  winner?: Winner,
): SavedItem | null | undefined {
  if (!mine || !theirs) {
    const left = mine ?? theirs;
    if (!left || !before) return left;
    if (changes(left, before).length === 0) return undefined;
    return winner ? (winner === 'local' ? mine : theirs) : null;
  }
  const here = changes(mine, before ?? theirs);
  // If the base lacks the item, nobody knows who has changed it.
  const there = before ? changes(theirs, before) : here;
  const disputed = here.filter((name) => there.includes(name) && !isSameContent(mine[name], theirs[name]));
  if (disputed.length > 0 && !winner) return null;
  const taken = winner === 'server' ? here.filter((name) => !disputed.includes(name)) : here;
  return { ...theirs, ...Object.fromEntries(taken.map((name) => [name, mine[name]])) };
}

/** Adds the keys that only `second` has, each behind the key that it follows in `second`. */
function weave(first: readonly string[], second: readonly string[]): string[] {
  const woven = [...first];
  for (const [place, key] of second.entries()) {
    if (!woven.includes(key)) woven.splice(woven.indexOf(second[place - 1] ?? '') + 1, 0, key);
  }
  return woven;
}

function isReordered(keys: readonly string[], before: readonly string[]): boolean {
  const places = keys.map((key) => before.indexOf(key)).filter((place) => place >= 0);
  return places.some((place, i) => i > 0 && place < places[i - 1]!);
}

const active = (items: Items) => items.filter(({ isArchived }) => !isArchived);

/**
 * Merges two versions of a checklist item by item: what either side added, changed, removed or moved. Null if
 * both sides changed the same item differently and there is no winner.
 */
export function mergeItems(before: Items, mine: Items, server: Items, winner?: Winner): SavedItem[] | null {
  const [was, own, theirs] = [byKey(active(before)), byKey(mine), byKey(active(server))];
  const joined = new Map<string, SavedItem>();
  for (const key of new Set([...own.keys(), ...theirs.keys()])) {
    const item = joinItem(was.get(key), own.get(key), theirs.get(key), winner);
    if (item === null) return null;
    if (item) joined.set(key, item);
  }
  const [ownKeys, theirKeys] = [[...own.keys()], [...theirs.keys()]];
  const isMovedBy = (keys: string[]) => isReordered(keys, [...was.keys()]);
  const isOwnOrder = isMovedBy(ownKeys) && !(winner === 'server' && isMovedBy(theirKeys));
  const keys = isOwnOrder ? weave(ownKeys, theirKeys) : weave(theirKeys, ownKeys);
  return keys.flatMap((key) => {
    const item = joined.get(key);
    const bodyOfKnown = (known: SavedItem): SavedItem => ({ _id: idOf(known), ...onlySaved(known) });
    return item ? [theirs.has(key) && idOf(item) ? bodyOfKnown(item) : item] : [];
  });
}

type Refused = Pick<SyncConflict, 'resource_type' | 'baseData' | 'localData' | 'serverData'>;

/**
 * Merges the items of a refused checklist update with the server's. The user's choice of a version decides
 * only about items that both sides have changed. Null if there is nothing to merge.
 */
export function joinedItems(
  { resource_type, baseData, localData, serverData }: Refused,
  winner: Winner,
): SavedItem[] | null {
  const [before, mine, theirs] = [baseData, localData, serverData].map((copy) => copy?.items as Items);
  if (resource_type !== 'checklist' || !before || !mine || !theirs) return null;
  return mergeItems(before, mine, theirs, winner);
}

/** Whether a merged list is the same as the server's. */
export function isServersOwn(items: Items, server: Fields | null): boolean {
  const said = (list: Items) => list.map((item) => [idOf(item), ...savedValues(item)]);
  return JSON.stringify(said(items)) === JSON.stringify(said(active(server?.items as Items)));
}
