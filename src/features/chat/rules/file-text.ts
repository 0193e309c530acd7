const MEGABYTE = 1024 * 1024;

export const kilobytes = (size: number): string => `${Math.ceil(size / 1024)} KB`;

/** The size on a file's card; `unknown` when there is none. */
export function sizeText(size: unknown, unknown: string): string {
  const bytes = Number(size) || 0;
  if (bytes <= 0) return unknown;
  return bytes < MEGABYTE ? kilobytes(bytes) : `${(bytes / MEGABYTE).toFixed(1)} MB`;
}

/** A name that fits into the two lines of its card. Android shortens only a single line in the middle by itself. */
export function shownName(name: string): string {
  const letters = [...name];
  return letters.length > 36 ? `${letters.slice(0, 20).join('')}…${letters.slice(-14).join('')}` : name;
}

const MOST_CHARACTERS = 180;
// File systems accept names of 255 bytes. This leaves room for the extension, and for a number that the
// device may add.
const MOST_BYTES = 240;

const bytesIn = (text: string): number => new TextEncoder().encode(text).length;

/** A name under which the file can be saved anywhere. A long name is cut before its extension. */
export function savedName(name: string | null | undefined, now: number): string {
  const cleaned = name?.replace(/[\\/:*?"<>|]/g, '_') || `file-${now}`;
  const extension = /\.[a-z0-9]{1,8}$/i.exec(cleaned)?.[0] ?? '';
  const letters = [...cleaned.slice(0, cleaned.length - extension.length)];
  const isTooLong = () =>
    letters.length + extension.length > MOST_CHARACTERS || bytesIn(letters.join('')) > MOST_BYTES;
  while (isTooLong()) letters.pop();
  return letters.join('') + extension;
}
