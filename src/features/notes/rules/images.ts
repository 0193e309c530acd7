import { resolveFileUrl } from '@/data/files/file-references';
import { serverFileIdOf } from '@/data/photo-deletion';
import { decodeEntities, IMAGE } from '../html/parse';

export const MAX_NOTE_IMAGES = 20;

/** The addresses of the pictures in a note's text, as they are stored. */
export const imageSources = (html: string): string[] =>
  (html.match(IMAGE) ?? []).flatMap((tag) => {
    const source = /\ssrc\s*=\s*"([^"]*)"/i.exec(tag)?.[1];
    return source ? decodeEntities(source) : [];
  });

const filesIn = (html: string) =>
  new Set(imageSources(html).flatMap((source) => serverFileIdOf(source)?.toLowerCase() ?? []));

const fileOf = (image: unknown) =>
  serverFileIdOf(typeof image === 'string' ? image : resolveFileUrl(image as object))?.toLowerCase();

/**
 * A note's list of pictures after a change of its text: without the pictures that were removed from the text,
 * and with those that were added or restored.
 */
export function imagesAfter(images: readonly unknown[], before: string, after: string): readonly unknown[] {
  const [old, present] = [filesIn(before), filesIn(after)];
  const isGone = (file: string | undefined) => !!file && old.has(file) && !present.has(file);
  const rest = images.some((image) => isGone(fileOf(image)))
    ? images.filter((image) => !isGone(fileOf(image)))
    : images;
  const listed = new Set(rest.map(fileOf));
  const added = [...present].filter((file) => !old.has(file) && !listed.has(file));
  return added.length > 0
    ? [...rest, ...added.map((file) => `/api/files/${file}`)].slice(0, MAX_NOTE_IMAGES)
    : rest;
}
