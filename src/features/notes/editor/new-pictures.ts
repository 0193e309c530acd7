import { IMAGE } from '../html/parse';
import { changesBetween, placeAfter } from '../page/changes';
import type { NewPictures } from '../page/messages';

const EMPTY_LINE = '<p></p>';

const sourceOf = (image: string) => / src="(pasted:\d+)"/.exec(image)?.[1];

/** The text as it is saved: with the photos that have come of new pictures, and without the other new pictures. */
export const savedText = (shown: string, pictures: NewPictures): string =>
  shown.replace(IMAGE, (image) => {
    const source = sourceOf(image);
    const photo = source && pictures[source];
    return photo ? image.replace(source, photo) : source ? '' : image;
  });

/** Behind the line that goes on at this place, or the place itself if none does: a picture needs a line of its own. */
function betweenLines(html: string, place: number): number {
  const tags = /<(\/?)(?:p|h\d|pre)\b[^>]*>/g;
  tags.lastIndex = place;
  return tags.exec(html)?.[1] ? tags.lastIndex : place;
}

/** A saved text, with the pictures that aren't stored yet where they are in the text that the editor has shown. */
export function withNewPictures(saved: string, shown: string, pictures: NewPictures): string {
  const before = savedText(shown, pictures);
  if (before === saved) return shown;
  const changes = changesBetween(before, saved);
  let html = saved;
  for (const { 0: image, index } of [...shown.matchAll(IMAGE)].reverse()) {
    const source = sourceOf(image);
    if (!source || pictures[source] || pictures[source] === null) continue;
    const place = placeAfter(changes, savedText(shown.slice(0, index), pictures).length);
    const end = betweenLines(saved, place);
    // The caret may be in the empty line below.
    const isAbove = shown.startsWith(EMPTY_LINE, index + image.length) && !saved.startsWith(EMPTY_LINE, end);
    html = html.slice(0, end) + image + (isAbove ? EMPTY_LINE : '') + html.slice(end);
  }
  return html;
}
