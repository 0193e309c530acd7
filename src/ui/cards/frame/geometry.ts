/** The shapes that a card is drawn with, in points from its top left corner. */

export const CARD_RADIUS = 27;
/** How thick the line of the "border" effect is, on cards and wherever else it is drawn. */
export const APPEARANCE_BORDER_WIDTH = 1.4;
export const APPEARANCE_ACCENT_WIDTH = 4;

export type Size = { width: number; height: number };

/** A box with corners softer than arcs: quadratic curves with the corner itself as control point. */
export function roundedOutline({ width, height }: Size, radius: number, inset = 0): string {
  const [left, top, right, bottom] = [inset, inset, width - inset, height - inset];
  return [
    `M${left + radius} ${top}`,
    `L${right - radius} ${top}`,
    `Q${right} ${top} ${right} ${top + radius}`,
    `L${right} ${bottom - radius}`,
    `Q${right} ${bottom} ${right - radius} ${bottom}`,
    `L${left + radius} ${bottom}`,
    `Q${left} ${bottom} ${left} ${bottom - radius}`,
    `L${left} ${top + radius}`,
    `Q${left} ${top} ${left + radius} ${top}`,
    'Z',
  ].join('');
}

export type GradientStop = { offset: number; color: string };

/** Evenly spaced; a single colour counts twice, since a gradient needs two stops. */
export function gradientStops(colors: readonly string[]): GradientStop[] {
  const [first] = colors;
  const all = colors.length === 1 && first ? [first, first] : colors;
  return all.map((color, index) => ({ offset: index / (all.length - 1), color }));
}
