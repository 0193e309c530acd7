export const COLOURS = {
  ink: '#243F46',
  text: '#33494F',
  muted: '#748487',
  faint: '#9AA8AA',
  line: '#E3EBEB',
  accent: '#2F7380',
  border: '#B8C8CB',
  white: '#FFFFFF',
};

export type TextStyle = { size: number; weight: 400 | 500 | 700 };

/** A text to be broken into lines. */
export type Paragraph = TextStyle & { text: string; width: number; maxLines?: number };

/** The same text in lines, with the height that they take together. */
export type Measured = { lines: readonly string[]; height: number };

/** What the drawing surface knows how to draw. Without a fill, a box is an outline. */
export type Shape =
  | { draw: 'background'; height: number }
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
