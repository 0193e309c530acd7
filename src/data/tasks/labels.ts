import { formatDeviceDateTime } from '../device-time';
import { lowerTurkish } from '../turkish';

/** The letter that stands for a name. */
export const initial = (name: string | null | undefined = ''): string =>
  [...(name ?? '').trim()][0]?.toUpperCase() ?? '?';

/** A name's own colour. The sum is meant to leave the 32-bit range: only the shift wraps. */
export function avatarColor(name: string | null | undefined = ''): string {
  let hash = 0;
  for (let i = 0; i < (name ?? '').length; i++) hash = name!.charCodeAt(i) + ((hash << 5) - hash);
  return `hsl(${Math.abs(hash) % 360}, 55%, 42%)`;
}

const PLAIN_LETTERS: Record<string, string> = { ı: 'i', ş: 's', ö: 'o', ü: 'u', ç: 'c', ğ: 'g' };

/** Folds a query and what it is looked for in, so that "isik" finds "IŞIK". */
export const normalizeSearchText = (value: unknown = ''): string =>
  lowerTurkish(String(value ?? ''))
    .replace(/[ışöüçğ]/g, (letter) => PLAIN_LETTERS[letter]!)
    .trim();

/** For example "5 Oca 2025"; null for what is no date. */
export function formatDate(value: string | number | Date | null | undefined): string | null {
  return formatDeviceDateTime(value, 'tr-TR', { day: 'numeric', month: 'short', year: 'numeric' }) || null;
}
