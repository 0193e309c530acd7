import { now } from '@/platform/clock';

const MARGIN_MS = 300_000;

/** The payload of a JSON web token; null if it can't be read. */
export function decodeJwtPayload(token: string): { exp?: unknown } | null {
  try {
    const coded = token.split('.')[1]?.replace(/-/g, '+').replace(/_/g, '/');
    if (!coded) return null;
    const bytes = atob(coded.padEnd(Math.ceil(coded.length / 4) * 4, '='));
    const escaped = Array.from(bytes, (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`);
    return JSON.parse(decodeURIComponent(escaped.join('')));
  } catch {
    return null;
  }
}

/** A token without a readable end never expires soon. */
export function expiresSoon(token: string): boolean {
  const end = Number(decodeJwtPayload(token)?.exp) * 1000;
  return Boolean(end) && end - now() < MARGIN_MS;
}
