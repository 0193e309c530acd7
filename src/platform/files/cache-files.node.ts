import { transport } from '../transport.node.ts';

/** The files in the cache of a test's phone, by address. */
export const cacheFiles = new Map<string, Buffer>();

const keep = (name: string, content: Buffer): string => {
  const uri = `file:///cache/${name}`;
  cacheFiles.set(uri, content);
  return uri;
};

export const writeCacheFile = async (name: string, base64: string): Promise<string> =>
  keep(name, Buffer.from(base64, 'base64'));

export async function downloadToCache(
  url: string,
  name: string,
  headers?: Record<string, string>,
): Promise<string> {
  const response = await transport.send(url, { headers });
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  return keep(name, Buffer.from(await response.arrayBuffer()));
}

export async function readFile(uri: string): Promise<string> {
  const content = cacheFiles.get(uri);
  if (!content) throw new Error(`No file ${uri}`);
  return content.toString('base64');
}

export const fileSize = async (uri: string): Promise<number> => cacheFiles.get(uri)?.length ?? 0;

export async function deleteCacheFile(uri: string): Promise<void> {
  cacheFiles.delete(uri);
}
