import { after } from '../clock';
import { toBase64 } from './base64';

const names = new Map<string, string>();

const keep = (name: string, content: Blob): string => {
  const uri = URL.createObjectURL(content);
  names.set(uri, name);
  return uri;
};

export const cacheFileName = (uri: string): string => names.get(uri) ?? 'file';

/** Keeps a file until the page is closed; gives its address. */
export async function writeCacheFile(name: string, base64: string): Promise<string> {
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  return keep(name, new Blob([bytes]));
}

/** Downloads a file. Fails unless the server answers with success. */
export async function downloadToCache(
  url: string,
  name: string,
  headers?: Record<string, string>,
): Promise<string> {
  const response = await fetch(url, { headers });
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  return keep(name, await response.blob());
}

/** The whole content of a file, in base64. */
export const readFile = async (uri: string): Promise<string> =>
  toBase64(new Uint8Array(await (await fetch(uri)).arrayBuffer()));

/** In bytes. */
export const fileSize = async (uri: string): Promise<number> => (await (await fetch(uri)).blob()).size;

/** Deletes the file a minute later, since a download of it may have just begun. */
export async function deleteCacheFile(uri: string): Promise<void> {
  after(60_000, () => {
    URL.revokeObjectURL(uri);
    names.delete(uri);
  });
}
