import type { Measured, Shape } from '@/platform/drawing-surface';
import { COLOURS } from './colours';
import { ROW_LOOKS } from './paragraphs';
import type { Row } from './rows';

const COLUMN = 120;

export const heightOf = ({ kind }: Row, { height }: Measured): number =>
  ROW_LOOKS[kind].gap + Math.max(Math.ceil(height), ROW_LOOKS[kind].minHeight);

function checkBox(x: number, top: number, done: boolean): Shape[] {
  const box = { draw: 'box', x, y: top + 2, width: 40, height: 40, radius: 12 } as const;
  if (!done) return [{ ...box, outline: COLOURS.border }];
  const tick = { x: x + 8, y: top + 1, lines: ['✓'], size: 28, weight: 700, colour: COLOURS.white } as const;
  return [
    { ...box, fill: COLOURS.accent },
    { draw: 'text', ...tick },
  ];
}

function marker({ kind, done, indent }: Row, top: number): Shape[] {
  const x = COLUMN + indent;
  if (kind === 'check') return checkBox(x, top, done);
  if (kind !== 'bullet') return [];
  const fill = done ? COLOURS.faint : COLOURS.accent;
  return [{ draw: 'circle', x: x + 14, y: top + 21, radius: 6, fill }];
}

/** The shapes of one row. `y` is where the row above it ends. */
export function rowShapes(row: Row, { lines }: Measured, y: number): Shape[] {
  const { gap, size, weight, markerSpace } = ROW_LOOKS[row.kind];
  const top = y + gap;
  const x = COLUMN + row.indent + markerSpace;
  const colour = row.done ? COLOURS.faint : COLOURS.text;
  return [...marker(row, top), { draw: 'text', x, y: top, lines, size, weight, colour }];
}
