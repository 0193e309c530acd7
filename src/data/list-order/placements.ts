import type { ListOrderPlacement } from '../api';
import type { Id } from '../records';

type Item = { _id: Id };

/** Merges the hand-made places into a list. Items without a place keep their order around them. */
export function applyListOrder<T extends Item>(
  items: readonly T[],
  placements: readonly ListOrderPlacement[] = [],
): T[] {
  const byKey = new Map(items.map((item) => [String(item._id), item]));
  const placed = placements
    .filter(({ key }) => byKey.has(key))
    .sort((one, other) => one.position - other.position);
  const placedKeys = new Set(placed.map(({ key }) => key));
  const rest = items.filter((item) => !placedKeys.has(String(item._id)));

  const merged: T[] = [];
  let [nextPlaced, nextRest] = [0, 0];
  while (nextPlaced < placed.length || nextRest < rest.length) {
    const place = placed[nextPlaced];
    const isDue = place && (place.position <= merged.length || nextRest === rest.length);
    if (isDue) nextPlaced += 1;
    merged.push(isDue ? byKey.get(place.key)! : rest[nextRest++]!);
  }
  return merged;
}

/** The merged list with the pinned items first, whatever their place. */
export function withListOrder<T extends Item>(
  items: readonly T[],
  placements: readonly ListOrderPlacement[] | undefined,
  isPinned: (item: T) => boolean,
): T[] {
  const merged = applyListOrder(items, placements);
  return [...merged.filter(isPinned), ...merged.filter((item) => !isPinned(item))];
}

/**
 * The places after a drag: new ones for the moved item and for all that had one. Items that aren't in
 * `orderedKeys` keep theirs.
 */
export function moveInListOrder(
  orderedKeys: readonly string[],
  placements: readonly ListOrderPlacement[],
  movedKey: string,
  targetKey: string,
): ListOrderPlacement[] {
  const order = orderedKeys.filter((key) => key !== movedKey);
  order.splice(orderedKeys.indexOf(targetKey), 0, movedKey);
  const placedKeys = new Set([movedKey, ...placements.map(({ key }) => key)]);
  const shown = order.flatMap((key, position) => (placedKeys.has(key) ? [{ key, position }] : []));
  return [...shown, ...placements.filter(({ key }) => !order.includes(key))];
}
