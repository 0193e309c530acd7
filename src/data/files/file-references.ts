import { ownServerUrl, serverUrl, siteUrl } from '../connection/server-address';

/** A stored file or image: its address, its path on the server, or a record with one of these or an id. */
export type FileReference =
  | string
  | {
      url?: string | null;
      path?: string | null;
      imageUrl?: string | null;
      _id?: string | null;
      id?: string | null;
    };

const STORED_FILE = /^https?:\/\/[^/?#]+(\/api\/files\/[0-9a-f]{24})$/i;
const LOADABLE_AS_IS = /^(https?|data|file):/i;

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** A loadable address, or null when the reference names no file. */
export function resolveFileUrl(reference: FileReference | null | undefined): string | null {
  if (!reference) return null;
  const address =
    typeof reference === 'string'
      ? reference
      : textOf(reference.url) || textOf(reference.path) || textOf(reference.imageUrl);
  if (!address) {
    const id = typeof reference === 'string' ? '' : textOf(reference._id) || textOf(reference.id);
    return id ? serverUrl(`/api/files/${encodeURIComponent(id)}`) : null;
  }
  // Records may name a host that the server had earlier: stored files come from the configured one.
  const storedPath = STORED_FILE.exec(address)?.[1];
  if (storedPath) return serverUrl(storedPath);
  if (LOADABLE_AS_IS.test(address)) return address;
  return serverUrl(address.startsWith('/') ? address : `/${address}`);
}

export type ImageSource = { uri: string; headers?: { Authorization: string } };

/** What an image view loads. The access token goes to our own server and nowhere else. */
export function authorizedImageSource(url: string, token: string | null | undefined): ImageSource {
  const ownUrl = token ? ownServerUrl(url) : null;
  // Load the checked URL: a loader might parse the original differently, and send the token elsewhere.
  return ownUrl ? { uri: ownUrl, headers: { Authorization: `Bearer ${token}` } } : { uri: url };
}

export type ShareLink = { token: string; url: string; [key: string]: unknown };

/** The share link in a server's reply, with its public address; null if the reply has none. */
export function validShareLink(reply: unknown): ShareLink | null {
  const link = (reply as { data?: { token?: unknown } | null } | null | undefined)?.data;
  if (!link || typeof link.token !== 'string' || link.token === '') return null;
  return { ...link, token: link.token, url: siteUrl(`/s/${encodeURIComponent(link.token)}`) };
}
