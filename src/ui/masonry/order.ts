import { columnLeft, type MasonryMeasures, placeMasonry } from './layout';

const without = (order: readonly string[], key: string) => order.filter((other) => other !== key);

const insertedAt = (order: readonly string[], index: number, key: string) => [
  ...order.slice(0, index),
  key,
  ...order.slice(index),
];

/** Puts the key where the target stood: after it when moved down, before it when moved up. */
export const moveKey = (order: readonly string[], key: string, target: string): string[] =>
  insertedAt(without(order, key), order.indexOf(target), key);

/** The order with the card as late as possible, but in the given column; null if no place puts it there. */
export function moveToColumn(
  order: readonly string[],
  key: string,
  column: 0 | 1,
  measures: MasonryMeasures,
): string[] | null {
  const others = without(order, key);
  const wantedLeft = columnLeft(column, measures);
  for (let index = others.length; index >= 0; index -= 1) {
    const candidate = insertedAt(others, index, key);
    if (placeMasonry(candidate, measures).positions.get(key)?.left === wantedLeft) return candidate;
  }
  return null;
}

/** The drag's order for the current cards: without removed ones, and with new ones at their own place. */
export function reconcileOrder(dragged: readonly string[], keys: readonly string[]): string[] {
  const present = new Set(keys);
  const order = dragged.filter((key) => present.has(key));
  const known = new Set(order);
  for (const [index, key] of keys.entries()) {
    if (!known.has(key)) order.splice(index, 0, key);
  }
  return order;
}
