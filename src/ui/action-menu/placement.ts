import type { AnchorRect } from '../anchor';

export type Direction = 'up' | 'down';

type Measures = {
  /** The rectangle that the menu points at. */
  reference: AnchorRect;
  /** Whether `reference` is the pressed button. If not, it is a box in the button's usual place. */
  anchored: boolean;
  direction: Direction;
  windowWidth: number;
  layerHeight: number;
  body: { width: number; height: number };
  insets: { top: number; bottom: number };
};

const EDGE = 4;
const GAP = 4;
const BOX_SHIFT = 20;

export function placeActionMenu(measures: Measures): { top: number; right: number } {
  const { reference, body, windowWidth, layerHeight, insets } = measures;
  const centreX = reference.x + reference.width / 2;
  const lowest = layerHeight - insets.bottom - EDGE - body.height;
  return {
    top: Math.max(insets.top + EDGE, Math.min(wantedTop(measures), lowest)),
    right: Math.max(EDGE, windowWidth - centreX - body.width / 2),
  };
}

function wantedTop({ reference, anchored, direction, body }: Measures): number {
  if (anchored) {
    return direction === 'down' ? reference.y + reference.height + GAP : reference.y - GAP - body.height;
  }
  const centreY = reference.y + reference.height / 2;
  return direction === 'down' ? centreY - BOX_SHIFT : centreY + BOX_SHIFT - body.height;
}
