import { authorizedImageSource } from '@/data/file-references';
import { downloadToCache, writeCacheFile } from '@/platform/cache-files';
import { now } from '@/platform/clock';
import { allowSavingToGallery, saveToGallery } from '@/platform/gallery';

export const PERMISSION_DENIED = 'MEDIA_PERMISSION_DENIED';

const INLINE = /^data:([^;,]*);base64,/i;
const EXTENSION_OF_TYPE: Record<string, string> = {
  'image/png': '.png',
  'image/webp': '.webp',
  'image/gif': '.gif',
  'image/heic': '.heic',
};
const KNOWN_ENDING = /\.(jpe?g|png|webp|gif|heic)$/i;

const nameWith = (extension: string) => `tenvolis-${now()}${extension}`;

/** The address of a file on the device that holds the image. */
async function fileOf(url: string, token: string | null | undefined): Promise<string> {
  const inline = INLINE.exec(url);
  if (inline) {
    const extension = EXTENSION_OF_TYPE[inline[1]!.toLowerCase()] ?? '.jpg';
    return writeCacheFile(nameWith(extension), url.slice(inline[0].length));
  }
  if (/^file:/i.test(url)) return url;
  const extension = KNOWN_ENDING.exec(url.split('?')[0]!)?.[0] ?? '.jpg';
  const { uri, headers } = authorizedImageSource(url, token);
  return downloadToCache(uri, nameWith(extension), headers);
}

/** Adds an image to the phone's gallery: an inline one, a file, or one that is loaded first. */
export async function saveImageToGallery(url: string, token?: string | null): Promise<void> {
  if (!(await allowSavingToGallery())) {
    throw Object.assign(new Error(PERMISSION_DENIED), { code: PERMISSION_DENIED });
  }
  await saveToGallery(await fileOf(url, token));
}
