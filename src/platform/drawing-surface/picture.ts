export type TextStyle = { size: number; weight: 400 | 500 | 700 };

/** A text to be broken into lines. */
export type Paragraph = TextStyle & { text: string; width: number; maxLines?: number };

/** The lines of a `Paragraph`, and the height that they take together. */
export type Measured = { lines: readonly string[]; height: number };

/** What the surface knows how to draw. A box without a fill is an outline. */
export type Shape =
  | { draw: 'gradient'; height: number; from: string; to: string }
  | { draw: 'circle'; x: number; y: number; radius: number; fill: string }
  | {
      draw: 'box';
      x: number;
      y: number;
      width: number;
      height: number;
      radius?: number;
      fill?: string;
      outline?: string;
    }
  | { draw: 'logo'; x: number; y: number; size: number }
  | ({ draw: 'text'; x: number; y: number; lines: readonly string[]; colour: string } & TextStyle);

export type Picture = { width: number; height: number; shapes: Shape[] };
