import { columnLeft, heightOf, type MasonryMeasures, placeMasonry } from './layout';
import { moveKey, moveToColumn } from './order';

export type Point = { x: number; y: number };

/** A finger that moves less than this holds a card, and doesn't drag it. */
export const HOLD_DISTANCE = 10;

/** The order once the dragged card's centre is at the point, or null when nothing moves. */
export function orderUnderPoint(
  order: readonly string[],
  dragged: string,
  { x, y }: Point,
  measures: MasonryMeasures,
): string[] | null {
  const { positions } = placeMasonry(order, measures);
  const { columnWidth, gap } = measures;
  const others = order.flatMap((key) => {
    const position = positions.get(key);
    return position && key !== dragged
      ? [{ key, ...position, bottom: position.top + heightOf(key, measures) }]
      : [];
  });

  const target = others.find(
    ({ left, top, bottom }) => left <= x && x <= left + columnWidth && top <= y && y <= bottom,
  );
  if (target) return moveKey(order, dragged, target.key);

  const column = x < columnWidth + gap / 2 ? 0 : 1;
  const left = columnLeft(column, measures);
  if (positions.get(dragged)?.left === left) return null;
  const lowest = Math.max(0, ...others.filter((other) => other.left === left).map(({ bottom }) => bottom));
  return y < lowest ? null : moveToColumn(order, dragged, column, measures);
}

export type Drop = { kind: 'move'; from: number; to: number } | { kind: 'hold'; at: number } | null;

/**
 * What a drop means: the card takes another one's place ("move"), or was only pressed long ("hold"). The
 * numbers are indices of `keys`. Null if the card was dragged back to its own place, or no longer exists.
 */
export function readDrop(
  keys: readonly string[],
  finalOrder: readonly string[],
  dragged: string,
  travel: number,
): Drop {
  const from = keys.indexOf(dragged);
  const to = finalOrder.indexOf(dragged);
  if (from < 0 || to < 0) return null;
  if (from !== to) return { kind: 'move', from, to };
  return travel < HOLD_DISTANCE ? { kind: 'hold', at: from } : null;
}
