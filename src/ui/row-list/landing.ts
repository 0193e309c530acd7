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

/** How far a row moves aside: by the dragged row's height between its old and its new place, elsewhere 0. */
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

/** How far to scroll in one frame while the finger is near an end of the list: the nearer, the farther. */
export function edgeScroll(finger: number, top: number, height: number): number {
  const above = top + EDGE - finger;
  const below = finger - (top + height - EDGE);
  const depth = Math.min(1, Math.max(above, below, 0) / EDGE);
  return Math.round(depth * FASTEST) * (above > 0 ? -1 : 1);
}
