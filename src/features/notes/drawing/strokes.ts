import type { NoteStroke } from '@/data/records';
import { isDrawable } from '@/ui/cards/resource/drawing';

export type StrokePoint = NoteStroke['points'][number];

/**
 * One block of a note's text, as the editor's page reports it. Its edges don't depend on scrolling. Only photos have a
 * `width`. In a paragraph with several lines, each line is a block: the first one also has the paragraph as a whole, the
 * others have null there.
 */
export type EditorBlock = {
  top: number;
  end: number;
  key: string;
  width?: number;
  paragraph?: EditorBlock | null;
};

/**
 * The block that a stroke was drawn over, as it was then. With `end`, the stroke was drawn below it; with `width`, on
 * a photo.
 */
export type StrokeAnchor = { index: number; key: string; top: number; end?: number; width?: number };

/** A line so little below a paragraph underlines its last words, and stays there when the paragraph gets longer. */
const UNDERLINE_GAP = 6;

/** What the editor's page leaves free on either side of the text. */
const MARGIN = 16;

const isAnchor = (value: unknown): value is StrokeAnchor =>
  typeof value === 'object' && value !== null && 'index' in value && 'top' in value;

/**
 * Ties a finished stroke to the block under its middle, so that it stays with the words there. On empty lines, which
 * can't be told apart later, it is tied to the end of the words above: so a drawing there also moves as a whole.
 */
export function anchorStroke(stroke: NoteStroke, blocks?: readonly EditorBlock[] | null): NoteStroke {
  if (!blocks?.length || !stroke.points?.length) return stroke;
  const heights = stroke.points.map(({ y }) => y);
  const middle = (heights.reduce((a, b) => Math.min(a, b)) + heights.reduce((a, b) => Math.max(a, b))) / 2;
  const index = Math.max(
    0,
    blocks.findLastIndex(({ top, key }) => top <= middle && key !== ''),
  );
  const { key, top, end, width } = blocks[index]!;
  const isBelow = key !== '' && middle > end + UNDERLINE_GAP;
  const isOnPhoto = !isBelow && width && stroke.points.every(({ x }) => x <= MARGIN + width + MARGIN);
  return { ...stroke, anchor: { index, key, top, ...(isBelow && { end }), ...(isOnPhoto && { width }) } };
}

/**
 * Finds the block of an anchor again: the nearest with the same text, else with more text around it, else the one at
 * the anchor's index.
 */
export function resolveAnchorBlock(
  blocks: readonly EditorBlock[] | null | undefined,
  anchor: unknown,
): EditorBlock | null {
  if (!blocks?.length || !isAnchor(anchor)) return null;
  const { key, index } = anchor;
  if (!key) {
    // Older drawings can be tied to an empty paragraph. Their index counts paragraphs, not lines.
    const paragraphs = blocks.filter(({ paragraph }) => paragraph !== null);
    return paragraphs[Math.min(index, paragraphs.length - 1)] ?? null;
  }
  const nearest = (isIt: (block: EditorBlock) => boolean) => {
    let found = -1;
    blocks.forEach((block, place) => {
      const isNearer = found < 0 || Math.abs(place - index) < Math.abs(found - index);
      if (isNearer && isIt(block)) found = place;
    });
    return blocks[found];
  };
  return (
    nearest((block) => block.key === key) ??
    nearest((block) => block.paragraph?.key === key)?.paragraph ??
    // A number such as "5" is in other lines, and in the names of photos, by chance.
    nearest((block) => key.length > 2 && block.key.includes(key)) ??
    blocks[Math.min(index, blocks.length - 1)] ??
    null
  );
}

/** Keeps strokes with a block whose key has changed, as that of a pasted picture does once it is stored. */
export const followBlock = (strokes: readonly NoteStroke[], from: string, to: string): NoteStroke[] =>
  strokes.map((stroke) =>
    isAnchor(stroke.anchor) && stroke.anchor.key === from
      ? { ...stroke, anchor: { ...stroke.anchor, key: to } }
      : stroke,
  );

/** How far the stroke's block has moved down since the stroke was drawn. */
export function strokeShift(stroke: NoteStroke, blocks?: readonly EditorBlock[] | null): number {
  const block = resolveAnchorBlock(blocks, stroke.anchor);
  if (!block) return 0;
  const { top, end } = stroke.anchor as StrokeAnchor;
  return end === undefined ? block.top - top : block.end - end;
}

const photoWidth = ({ anchor }: NoteStroke): number => (isAnchor(anchor) && anchor.width) || 0;

/** The points of a stroke. A mark on a photo is as large as the photo is now: it may have been resized since. */
export function pointsOn(blocks: readonly EditorBlock[], stroke: NoteStroke): StrokePoint[] {
  const photo = photoWidth(stroke) ? resolveAnchorBlock(blocks, stroke.anchor) : null;
  const { key, top } = (stroke.anchor ?? {}) as StrokeAnchor;
  if (!photo?.width || photo.key !== key) return stroke.points;
  const by = photo.width / photoWidth(stroke);
  return stroke.points.map(({ x, y }) => ({
    x: toTenth(MARGIN + (x - MARGIN) * by),
    y: toTenth(top + (y - top) * by),
  }));
}

/** What is right of `from` is drawn `by` times as wide. */
export type Squeeze = { from: number; by: number };

/**
 * Fits a drawing onto a phone that is narrower than the one it was drawn on. Only its right end gets narrower: marks
 * on words have to stay with them, and words stand at the same place on every phone.
 */
export function squeezeFor(strokes: readonly NoteStroke[], width: number): Squeeze {
  const end = strokes
    .filter((stroke) => !photoWidth(stroke))
    .reduce((far, { points }) => points.reduce((most, { x }) => Math.max(most, x), far), 0);
  if (!(width > 0 && end > width)) return { from: 0, by: 1 };
  const from = Math.max(0, 2 * width - end);
  return { from, by: (width - from) / (end - from) };
}

/** Heights stay as they are: they belong to the text. So do marks on photos, which get narrower with them. */
export const squeezed = (stroke: NoteStroke, { from, by }: Squeeze): NoteStroke =>
  by === 1 || photoWidth(stroke)
    ? stroke
    : {
        ...stroke,
        points: stroke.points.map(({ x, y }) => ({ x: x > from ? toTenth(from + (x - from) * by) : x, y })),
      };

/**
 * Takes the squeeze back, to store what was drawn on a page of this width. The line ends at the page's edge, though
 * a mouse may go on: what lies beyond would squeeze the whole drawing.
 */
export const stretched = (stroke: NoteStroke, { from, by }: Squeeze, width: number): NoteStroke =>
  squeezed(
    { ...stroke, points: stroke.points.map(({ x, y }) => ({ x: Math.min(x, width), y })) },
    { from, by: 1 / by },
  );

/** A stroke as a smooth vector path, moved up by `dy`. */
export function buildPath(points: readonly StrokePoint[] | null | undefined, dy = 0): string {
  if (!points?.length) return '';
  const moved = dy === 0 ? points : points.map(({ x, y }) => ({ x, y: y - dy }));
  const [first, ...rest] = moved.filter(({ x, y }) => isDrawable(x) && isDrawable(y));
  if (!first) return '';
  const last = rest.pop();
  // A tap leaves a dot.
  if (!last) return `M${first.x} ${first.y}L${first.x + 0.01} ${first.y}`;
  const bends = rest.map((point, place) => {
    const next = rest[place + 1] ?? last;
    return `Q${point.x} ${point.y} ${(point.x + next.x) / 2} ${(point.y + next.y) / 2}`;
  });
  return `M${first.x} ${first.y}${bends.join('')}L${last.x} ${last.y}`;
}

export const toTenth = (value: number): number => Math.round(value * 10) / 10;
