import { idOf } from '../database';
import { onlySaved, SAVED, type SavedItem } from '../offline';

type Items = readonly SavedItem[];

const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? []) === JSON.stringify(other ?? []);

const byKey = (items: Items): Map<string, SavedItem> =>
  new Map(items.map((item, place) => [idOf(item) || item.localKey || `new ${place}`, item]));

const changes = (item: SavedItem, before: SavedItem) =>
  SAVED.filter((name) => !isSame(item[name], before[name]));

/** What two sides make of one item: undefined when one has removed it, null when they disagree. */
function joinItem(
  before: SavedItem | undefined,
  mine: SavedItem | undefined,
  theirs: SavedItem | undefined,
): SavedItem | null | undefined {
  if (!mine || !theirs) {
    const left = mine ?? theirs;
    if (!left || !before) return left;
    return changes(left, before).length > 0 ? null : undefined;
  }
  const here = changes(mine, before ?? theirs);
  const there = changes(theirs, before ?? theirs);
  if (here.some((name) => there.includes(name) && !isSame(mine[name], theirs[name]))) return null;
  return { ...theirs, ...Object.fromEntries(here.map((name) => [name, mine[name]])) };
}

/** Puts the keys that only `second` has behind the ones that they follow there. */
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
 * Joins two versions of a checklist's items one by one: what either side added, reworded, removed or moved.
 * Null when both made different things of one item.
 */
export function mergeItems(before: Items, mine: Items, server: Items): SavedItem[] | null {
  const [was, own, theirs] = [byKey(active(before)), byKey(mine), byKey(active(server))];
  const joined = new Map<string, SavedItem>();
  for (const key of new Set([...own.keys(), ...theirs.keys()])) {
    const item = joinItem(was.get(key), own.get(key), theirs.get(key));
    if (item === null) return null;
    if (item) joined.set(key, item);
  }
  const [ownKeys, theirKeys] = [[...own.keys()], [...theirs.keys()]];
  const isOwnOrder = isReordered(ownKeys, [...was.keys()]);
  const keys = isOwnOrder ? weave(ownKeys, theirKeys) : weave(theirKeys, ownKeys);
  return keys.flatMap((key) => {
    const item = joined.get(key);
    const bodyOfKnown = (known: SavedItem): SavedItem => ({ _id: idOf(known), ...onlySaved(known) });
    return item ? [theirs.has(key) ? bodyOfKnown(item) : item] : [];
  });
}
