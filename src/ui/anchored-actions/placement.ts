import type { AnchorRect } from '../anchor';

export const BUTTON_HEIGHT = 40;
export const BUTTON_GAP = 4;
const ANCHOR_GAP = 4;
const EDGE = 8;
const LEAST_RIGHT = 4;

export type Insets = { top?: number; bottom?: number };
/** From the window's right edge and from its top. */
export type MenuPosition = { right: number; top: number };
type WindowSize = { width: number; height: number };

export const estimatedMenuHeight = (count: number): number =>
  count * BUTTON_HEIGHT + Math.max(0, count - 1) * BUTTON_GAP;

/** Puts a column of `count` buttons below its anchor, else above. If neither fits, the roomier side wins. */
export function placeColumn(
  anchor: AnchorRect,
  count: number,
  { top = 0, bottom = 0 }: Insets,
  window: WindowSize,
): MenuPosition {
  const height = estimatedMenuHeight(count);
  const lower = anchor.y + anchor.height + ANCHOR_GAP;
  const upper = anchor.y - ANCHOR_GAP;
  const roomBelow = window.height - bottom - EDGE - lower;
  const roomAbove = upper - top - EDGE;
  const opensBelow = roomBelow >= height || (roomAbove < height && roomBelow >= roomAbove);
  return {
    top: opensBelow ? lower : upper - height,
    right: Math.max(LEAST_RIGHT, window.width - (anchor.x + anchor.width)),
  };
}

/** Keeps a column within the window: beside an anchor at the left edge, it would begin outside. */
export const columnRight = (wanted: number, columnWidth: number, windowWidth: number): number =>
  Math.min(wanted, windowWidth - EDGE - columnWidth);

/** Keeps a drawn column between the system bars; one that is too tall begins at the upper limit. */
export const columnTop = (
  wanted: number,
  columnHeight: number,
  layerHeight: number,
  insets: Required<Insets>,
): number => Math.max(insets.top + EDGE, Math.min(wanted, layerHeight - insets.bottom - EDGE - columnHeight));
