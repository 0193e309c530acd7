import { Body } from '../body.ts';
import { unreadable } from '../refusals.ts';

// Checked in detail: a malformed picture could break the app of everybody who opens the record.

const bodyOf = (entry: unknown): Body => {
  if (entry && typeof entry === 'object' && !Array.isArray(entry)) return new Body(entry as Body['fields']);
  throw unreadable('A picture could not be read.');
};

/** Reads a list of pictures. Each is a URL, or an object that contains one. */
export function readImages(body: Body): unknown[] | undefined {
  const images = body.list('images');
  const { images: stored = [] } = body.stored as { images?: unknown[] };
  const known = new Set(stored.map((image) => JSON.stringify(image)));
  for (const image of images ?? []) {
    if (known.has(JSON.stringify(image))) continue;
    const record = bodyOf(typeof image === 'string' ? { url: image } : image);
    for (const name of ['url', 'path', 'imageUrl', '_id', 'id', 'name', 'type']) record.text(name);
  }
  return images;
}

/** The strokes that were drawn over a note. */
export function readDrawing(body: Body): unknown[] | undefined {
  const strokes = body.list('drawingData');
  for (const entry of strokes ?? []) {
    const stroke = bodyOf(entry);
    stroke.text('color');
    stroke.number('width');
    for (const point of stroke.list('points') ?? []) {
      const { x, y } = bodyOf(point).fields;
      if (typeof x !== 'number' || typeof y !== 'number') throw unreadable('A stroke could not be read.');
    }
    const anchor = stroke.record('anchor');
    anchor?.text('key');
    for (const name of ['index', 'top']) anchor?.number(name);
  }
  return strokes;
}
