import { API_URL } from '@/platform/settings';

export { API_URL };

const withoutFinalSlash = (address: string) => address.replace(/\/$/, '');

/** The configured address without a final "/": server paths begin with one. */
export const baseAddressOf = withoutFinalSlash;

/** The address of the public web pages that serve share links. */
export const siteAddressOf = (apiUrl: string) => withoutFinalSlash(apiUrl.replace(/\/api\/?$/i, ''));

const BASE_ADDRESS = baseAddressOf(API_URL);
export const SITE_URL = siteAddressOf(API_URL);

/** `path` begins with "/api/". */
export const serverUrl = (path: string) => BASE_ADDRESS + path;

/** A page of the public site, named with or without a leading "/". */
export const siteUrl = (path: string) => `${SITE_URL}/${path.replace(/^\//, '')}`;

export const PRIVACY_URL = siteUrl('privacy');
export const TERMS_URL = siteUrl('terms');

type QueryValue = string | number | boolean | null | undefined;

export function queryString(params: Record<string, QueryValue>): string {
  const parts = Object.entries(params)
    .filter(([, value]) => value !== null && value !== undefined && value !== '')
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`);
  return parts.length > 0 ? `?${parts.join('&')}` : '';
}

function parse(address: string): URL | null {
  try {
    return new URL(address);
  } catch {
    return null;
  }
}

/** The normalized address if it has our server's scheme, host and port, else null. */
export function ownServerUrl(address: string): string | null {
  const url = parse(address);
  const own = parse(API_URL);
  const isOwn = url !== null && own !== null && url.protocol === own.protocol && url.host === own.host;
  return isOwn ? url.href : null;
}

/** Only an address that passes may be sent the access token. */
export const isOwnServerUrl = (address: string): boolean => ownServerUrl(address) !== null;
