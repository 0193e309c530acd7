import { authorizedImageSource } from '@/data/files/file-references';
import { ownEntry } from '@/data/own-entry';
import { now } from '@/platform/clock';
import { deleteCacheFile, downloadToCache, writeCacheFile } from '@/platform/files/cache-files';
import { allowSavingToGallery, saveToGallery } from '@/platform/pictures/gallery';

export const PERMISSION_DENIED = 'MEDIA_PERMISSION_DENIED';

const INLINE = /^data:([^;,]*);base64,/i;
const EXTENSION_OF_TYPE: Record<string, string> = {
  'image/png': '.png',
  'image/webp': '.webp',
  'image/gif': '.gif',
  'image/heic': '.heic',
};
const KNOWN_ENDING = /\.(jpe?g|png|webp|gif|heic)$/i;

let lastTime = 0;

/** Always a new name: images that are saved at the same time must not share a file. */
function nameWith(prefix: string, extension: string): string {
  lastTime = Math.max(now(), lastTime + 1);
  return `${prefix}-${lastTime}${extension}`;
}

/** Writes or downloads the image into a temporary file, and returns the address of that file. */
async function fileOf(url: string, token: string | null | undefined, prefix: string): Promise<string> {
  const inline = INLINE.exec(url);
  if (inline) {
    const extension = ownEntry(EXTENSION_OF_TYPE, inline[1]!.toLowerCase()) ?? '.jpg';
    return writeCacheFile(nameWith(prefix, extension), url.slice(inline[0].length));
  }
  const extension = KNOWN_ENDING.exec(url.split('?')[0]!)?.[0] ?? '.jpg';
  const { uri, headers } = authorizedImageSource(url, token);
  return downloadToCache(uri, nameWith(prefix, extension), headers);
}

/** Adds an image to the phone's gallery. `url` is inline data, a file on the phone or a web address. */
export async function saveImageToGallery(
  url: string,
  token?: string | null,
  prefix = 'tenvolis',
): Promise<void> {
  if (!(await allowSavingToGallery())) {
    throw Object.assign(new Error(PERMISSION_DENIED), { code: PERMISSION_DENIED });
  }
  if (/^file:/i.test(url)) return saveToGallery(url);
  const file = await fileOf(url, token, prefix);
  try {
    await saveToGallery(file);
  } finally {
    await deleteCacheFile(file).catch(() => undefined);
  }
}
