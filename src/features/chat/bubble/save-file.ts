import { authorizedImageSource } from '@/data/files/file-references';
import { newKey } from '@/data/offline';
import { ensureFreshToken } from '@/data/session';
import { deleteCacheFile, downloadToCache } from '@/platform/files/cache-files';
import { saveToChosenFolder } from '@/platform/files/save-to-folder';

type SentFile = { url: string; name: string; type?: string | null };

/** Downloads a file and saves it where the user wants it. Returns false if the user cancels. */
export async function saveFile({ url, name, type }: SentFile): Promise<boolean> {
  const { uri, headers } = authorizedImageSource(url, await ensureFreshToken());
  // Not under the file's own name: two downloads at once may have the same one.
  const file = await downloadToCache(uri, `download-${newKey()}`, headers);
  try {
    return await saveToChosenFolder(file, { name, type: type || 'application/octet-stream' });
  } finally {
    await deleteCacheFile(file).catch(() => undefined);
  }
}
