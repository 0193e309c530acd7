import { File, Paths } from 'expo-file-system';

/** Writes a file that the phone may delete when it needs room; gives its address. */
export async function writeCacheFile(name: string, base64: string): Promise<string> {
  const file = new File(Paths.cache, name);
  await file.write(base64, { encoding: 'base64' });
  return file.uri;
}

/** Downloads a file into the cache. Fails unless the server answers with success. */
export async function downloadToCache(
  url: string,
  name: string,
  headers?: Record<string, string>,
): Promise<string> {
  const file = await File.downloadFileAsync(url, new File(Paths.cache, name), {
    headers,
    idempotent: true,
    // Without this, the download would block the thread on which all other native calls begin.
    onProgress: () => {},
  });
  return file.uri;
}

/** The whole content of a file, in base64. */
export const readFile = (uri: string): Promise<string> => new File(uri).base64();

/** In bytes, without reading it. */
export const fileSize = async (uri: string): Promise<number> => new File(uri).size;

export async function deleteCacheFile(uri: string): Promise<void> {
  const file = new File(uri);
  if (file.exists) file.delete();
}
