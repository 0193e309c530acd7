/** How high the row at an index is. */
export type HeightAt = (index: number) => number;

/** Where a row lands after moving by `offset`: it passes each row whose middle it has crossed. */
export function landingIndex(from: number, offset: number, count: number, heightAt: HeightAt): number {
  const step = offset < 0 ? -1 : 1;
  let way = Math.abs(offset);
  let at = from;
  for (let next = from + step; next >= 0 && next < count; next += step) {
    const height = heightAt(next);
    if (way <= height / 2) break;
    way -= height;
    at = next;
  }
  return at;
}

/**
 * How far the row at `index` moves aside for a dragged row: by the dragged row's `height` if it stands
 * between that row's old place (`from`) and its new one (`spacer`), else not at all.
 */
export function shiftAt(index: number, from: number, spacer: number, height: number): number {
  if (index > from && index <= spacer) return -height;
  return index < from && index >= spacer ? height : 0;
}

export function moved<T>(items: readonly T[], from: number, to: number): T[] {
  const rest = items.filter((_, index) => index !== from);
  return [...rest.slice(0, to), items[from]!, ...rest.slice(to)];
}

const EDGE = 80;
const FASTEST = 14;
/** A finger that holds a row still trembles by a little less. */
const TREMBLE = 10;

/**
 * How far to scroll in one frame while the finger is near an end of the list: the nearer, the farther. It must have
 * moved towards that end, by `way`: a row that is picked up there may only be held, or carried away from there.
 */
export function edgeScroll(finger: number, way: number, top: number, height: number): number {
  const above = way < -TREMBLE ? top + EDGE - finger : 0;
  const below = way > TREMBLE ? finger - (top + height - EDGE) : 0;
  const depth = Math.min(1, Math.max(above, below, 0) / EDGE);
  return Math.round(depth * FASTEST) * (above > 0 ? -1 : 1);
}
