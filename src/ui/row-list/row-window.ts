/** The part of a list that shows, counted from the top of its first row. */
export type Viewport = { top: number; height: number };

export type RowLayout = {
  keys: readonly string[];
  /** The top of each row, then the bottom of the last one. */
  offsets: readonly number[];
};

/** Rows are drawn up to this many screens beyond the viewport, and removed one screen farther away. */
export const REACH_SCREENS = 2;
/** How many rows even a slow phone draws in one frame. */
const FEW = 2;

/** The limits for one call of `nextDrawn`. */
export type Step = {
  /** How many rows may be added, and how many removed. */
  size: number;
  /** Rows that stay drawn, however far away they scroll. */
  isKept: (key: string) => boolean;
};

/**
 * One step towards drawing exactly the rows in and around the viewport, the nearest first. Returns the same
 * set when nothing is left to do.
 */
export function nextDrawn(
  drawn: ReadonlySet<string>,
  layout: RowLayout,
  viewport: Viewport,
  { size, isKept }: Step,
): ReadonlySet<string> {
  const rows = rowsByDistance(layout, viewport, drawn);
  const missing = rows.filter(({ key }) => !drawn.has(key));
  const far = rows.filter(({ key, screens }) => screens > REACH_SCREENS + 1 && !isKept(key));
  // Holes in the viewport are filled first: at least `FEW` rows are added, and none removed.
  const hasHoles = missing[0]?.screens === 0;
  const coming = missing.slice(0, hasHoles ? Math.max(size, FEW) : size);
  const leaving = hasHoles ? [] : far.slice(-size);
  if (coming.length + leaving.length === 0) return drawn;
  const staying = rows.filter((row) => drawn.has(row.key) && !leaving.includes(row));
  return new Set([...staying, ...coming].map(({ key }) => key));
}

/**
 * The rows to draw at once when the list has changed: those drawn before, and a few new ones in the viewport.
 * Many new ones first get only their space, unless no other row is drawn.
 */
export function firstDrawn(
  drawn: ReadonlySet<string>,
  layout: RowLayout,
  viewport: Viewport,
): ReadonlySet<string> {
  const rows = rowsByDistance(layout, viewport, drawn);
  const staying = rows.filter(({ key }) => drawn.has(key));
  const holes = rows.filter(({ key, screens }) => screens === 0 && !drawn.has(key));
  const coming = holes.length <= FEW || staying.length === 0 ? holes : [];
  return new Set([...staying, ...coming].map(({ key }) => key));
}

const PACE = { quickMs: 20, slowMs: 36, most: 8 };

/** The size of the next step: as many rows as this device draws without slowing its frames. */
export function nextStepSize(size: number, frameMs: number): number {
  if (frameMs < PACE.quickMs) return Math.min(PACE.most, size + 1);
  return frameMs > PACE.slowMs ? Math.ceil(size / 2) : size;
}

/** The rows that are within reach or drawn, with their distance from the viewport, nearest first. */
function rowsByDistance({ keys, offsets }: RowLayout, viewport: Viewport, drawn: ReadonlySet<string>) {
  const { height } = viewport;
  // A list that has just become shorter hasn't reported its new scroll position yet.
  const top = Math.min(viewport.top, Math.max(0, offsets.at(-1)! - height));
  const rows: { key: string; screens: number }[] = [];
  keys.forEach((key, at) => {
    const screens = Math.max(0, offsets[at]! - top - height, top - offsets[at + 1]!) / height;
    if (screens <= REACH_SCREENS || drawn.has(key)) rows.push({ key, screens });
  });
  return rows.sort((one, other) => one.screens - other.screens);
}

/** A drawn row, or the empty space in place of rows that aren't drawn, with the key of the row below it. */
export type Piece = { key: string; index: number } | { key: string; room: number };

export function piecesOf(drawn: ReadonlySet<string>, { keys, offsets }: RowLayout): Piece[] {
  const pieces: Piece[] = [];
  let end = 0;
  const fillUpTo = (index: number) => {
    if (index === end) return;
    pieces.push({ key: keys[index] ?? '', room: offsets[index]! - offsets[end]! });
  };
  keys.forEach((key, index) => {
    if (!drawn.has(key)) return;
    fillUpTo(index);
    pieces.push({ key, index });
    end = index + 1;
  });
  fillUpTo(keys.length);
  return pieces;
}
