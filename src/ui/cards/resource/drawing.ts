import type { NoteStroke } from '@/data/records';

const MARGIN = 4;

/** A phone's drawing library crashes the app at numbers that it can't hold. No page is as long as this limit. */
export const isDrawable = (place: number): boolean => Math.abs(place) < 1e9;

const number = (value: unknown): number => {
  const read = Number(value);
  return isDrawable(read) ? read : 0;
};

const pointsOf = (stroke: NoteStroke) =>
  (stroke.points ?? []).map((point) => ({ x: number(point?.x), y: number(point?.y) }));

export const strokesOf = (value: unknown): NoteStroke[] =>
  Array.isArray(value) ? value.filter(Boolean) : [];

export const strokePath = (stroke: NoteStroke): string =>
  pointsOf(stroke)
    .map(({ x, y }, index) => `${index === 0 ? 'M' : 'L'}${x} ${y}`)
    .join('');

/** The scale that fits a drawing into a frame, measured from the drawing's origin. It never enlarges. */
export function drawingScale(strokes: readonly NoteStroke[], width: number, height: number): number {
  const end = { x: 1, y: 1 };
  for (const { x, y } of strokes.flatMap(pointsOf)) {
    end.x = Math.max(end.x, x);
    end.y = Math.max(end.y, y);
  }
  return Math.min((width - 2 * MARGIN) / end.x, (height - 2 * MARGIN) / end.y, 1);
}

export const drawingTransform = (scale: number): string => `translate(${MARGIN} ${MARGIN}) scale(${scale})`;
