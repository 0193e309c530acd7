/** Where cards go: each one into the column that is shorter so far. */

export const MASONRY_GAP = 12;
export const DEFAULT_CELL_HEIGHT = 180;

export type MasonryPosition = { left: number; top: number };
export type MasonryLayout = { positions: ReadonlyMap<string, MasonryPosition>; height: number };

/** What the places of cards depend on besides their order. */
export type MasonryMeasures = {
  heights: ReadonlyMap<string, number>;
  columnWidth: number;
  gap: number;
  defaultHeight: number;
};

export const heightOf = (key: string, { heights, defaultHeight }: MasonryMeasures): number =>
  heights.get(key) ?? defaultHeight;

export const columnLeft = (column: 0 | 1, { columnWidth, gap }: MasonryMeasures): number =>
  column * (columnWidth + gap);

export function placeMasonry(keys: readonly string[], measures: MasonryMeasures): MasonryLayout {
  const positions = new Map<string, MasonryPosition>();
  const bottoms: [number, number] = [0, 0];
  for (const key of keys) {
    const column = bottoms[1] < bottoms[0] ? 1 : 0;
    positions.set(key, { left: columnLeft(column, measures), top: bottoms[column] });
    bottoms[column] += heightOf(key, measures) + measures.gap;
  }
  return { positions, height: Math.max(0, Math.max(...bottoms) - measures.gap) };
}
