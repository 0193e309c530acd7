import { Body } from '../body.ts';
import { againstRule, unreadable } from '../refusals.ts';

// Checked in detail: a malformed picture could break the app of everybody who opens the record.

const mostImages = 200;
/** In characters, with all that the app stores beside its address. */
const longestImage = 20_000;
/** Of all strokes together: more than half an hour of drawing without a pause. A stroke counts as one more. */
const mostPoints = 200_000;

const tooMuch = () => againstRule('These are too many pictures, or the drawing is too large.');

const bodyOf = (entry: unknown): Body => {
  if (entry && typeof entry === 'object' && !Array.isArray(entry)) return new Body(entry as Body['fields']);
  throw unreadable('A picture could not be read.');
};

/** Reads a list of pictures. Each is a URL, or an object that contains one. */
export function readImages(body: Body): unknown[] | undefined {
  const images = body.list('images');
  const { images: stored = [] } = body.stored as { images?: unknown[] };
  if (images && images.length > Math.max(mostImages, stored.length)) throw tooMuch();
  const known = new Set(stored.map((image) => JSON.stringify(image)));
  for (const image of images ?? []) {
    const text = JSON.stringify(image);
    if (known.has(text)) continue;
    if (text.length > longestImage) throw tooMuch();
    const record = bodyOf(typeof image === 'string' ? { url: image } : image);
    for (const name of ['url', 'path', 'imageUrl', '_id', 'id', 'name', 'type']) record.text(name);
  }
  return images;
}

const pointsIn = (strokes: unknown[] = []): number =>
  strokes.reduce<number>((sum, stroke) => {
    const { points } = (stroke ?? {}) as { points?: unknown };
    return sum + 1 + (Array.isArray(points) ? points.length : 0);
  }, 0);

/** The strokes that were drawn over a note. */
export function readDrawing(body: Body): unknown[] | undefined {
  const strokes = body.list('drawingData');
  const { drawingData: stored = [] } = body.stored as { drawingData?: unknown[] };
  if (pointsIn(strokes) > Math.max(mostPoints, pointsIn(stored))) throw tooMuch();
  for (const entry of strokes ?? []) {
    const stroke = bodyOf(entry);
    stroke.text('color');
    stroke.number('width');
    for (const point of stroke.list('points') ?? []) {
      const { x, y } = bodyOf(point).fields;
      // A number as large as 1e999 would be sent on as null.
      if (!Number.isFinite(x) || !Number.isFinite(y)) throw unreadable('A stroke could not be read.');
    }
    const anchor = stroke.record('anchor');
    anchor?.text('key');
    for (const name of ['index', 'top', 'end', 'width']) anchor?.number(name);
  }
  return strokes;
}
