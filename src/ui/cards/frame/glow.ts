import type { Size } from './geometry';

const COLOR = /^#[0-9A-F]{6}$/;

export const glowColors = (colors: readonly unknown[]): string[] =>
  colors.map((color) => String(color).trim().toUpperCase()).filter((color) => COLOR.test(color));

export const glowRadius = (radius: number, height: number): number =>
  Math.max(1, Math.min(radius, height / 2));

/** Two shadows under the card's bottom edge: a wide soft one and a tight one that grounds it. */
const LAYERS = [
  { inset: 4, offset: 4, blur: 7, opacity: 0.3, steps: 18 },
  { inset: 1.5, offset: 1.5, blur: 1, opacity: 0.3, steps: 4 },
] as const;

export type GlowBand = {
  x: number;
  y: number;
  width: number;
  height: number;
  radius: number;
  opacity: number;
};

/** How far beyond an edge its blur can be seen, in units of the blur. */
const REACH = 2.2;

/** The share of its opacity that a shadow has lost at `distance` outside its edge, in units of the blur. */
const within = (distance: number) => 1 / (1 + Math.exp(-1.702 * distance));

/**
 * The shadows of `LAYERS` as boxes laid over each other, each a little smaller than the one before.
 * A vector drawing looks the same on every device; a blur doesn't, and costs more while scrolling.
 */
export function glowBands({ width, height }: Size, radius: number): GlowBand[] {
  return LAYERS.flatMap(({ inset, offset, blur, opacity, steps }) => {
    const step = (2 * REACH) / steps;
    return Array.from({ length: steps }, (_, index) => {
      const outer = REACH - index * step;
      const grow = (outer - step / 2) * blur;
      const inner = index === steps - 1 ? 0 : within(outer - step);
      const share = (index === 0 ? 1 : within(outer)) - inner;
      return {
        x: inset - grow,
        y: height - 2 * radius + offset - grow,
        width: Math.max(1, width - 2 * inset + 2 * grow),
        height: Math.max(1, 2 * radius + 2 * grow),
        radius: Math.max(1, radius + grow),
        opacity: opacity * share,
      };
    });
  });
}
