import type { AnchorRect } from '../anchor';

/** Between a popover and its anchor, and between it and the screen's edges. */
export const GAP = 8;
const BELOW_THRESHOLD = 140;
const POINTER_OFFSET = 4.5;
const LEAST_POINTER_DISTANCE = 6;

/** What a popover's content needs to draw its pointer. */
export type PopoverPlacement = {
  /** Under the anchor: the pointer belongs on the top edge. */
  below: boolean;
  /** From the popover's right edge to its pointer. */
  arrowRight: number;
};

/** The frame in which the content sits, within the area that popovers are drawn in. */
type Frame = { top: number; right: number; height?: number };

export function placePopover(
  anchor: AnchorRect,
  layer: AnchorRect,
): { placement: PopoverPlacement; frame: Frame } {
  const top = anchor.y - layer.y;
  const left = anchor.x - layer.x;
  const below = top < BELOW_THRESHOLD;
  const right = Math.max(GAP, layer.width - (left + anchor.width));
  return {
    placement: { below, arrowRight: Math.max(LEAST_POINTER_DISTANCE, anchor.width / 2 - POINTER_OFFSET) },
    frame: below
      ? { top: top + anchor.height + GAP, right }
      : { top: 0, right, height: Math.max(0, top - GAP) },
  };
}
