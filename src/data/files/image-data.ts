import { toBase64 } from '@/platform/files/base64';
import { transport } from '@/platform/transport';
import { authorizedImageSource, resolveFileUrl } from './file-references';

/** A stored image as a data URL, for pages that don't get the access token, such as the note editor's. */
export async function fetchImageAsDataUrl(url: string, token: string | null): Promise<string> {
  const { uri, headers } = authorizedImageSource(resolveFileUrl(url) ?? url, token);
  const response = await transport.send(uri, { headers });
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  const type = response.headers.get('Content-Type')?.split(';')[0] || 'image/jpeg';
  return `data:${type};base64,${toBase64(new Uint8Array(await response.arrayBuffer()))}`;
}
