import { formatDeviceDateTime } from '../device-time';
import { lowerTurkish } from '../turkish';

/** The letter that stands for a name. */
export const initial = (name: string | null | undefined = ''): string =>
  [...(name ?? '').trim()][0]?.toUpperCase() ?? '?';

/**
 * A colour derived from the name. Don't wrap the hash with `| 0`: many people's colours would change.
 * @deprecated Avatars have other colours: draw them with `UserAvatar` of `ui/widgets`.
 */
export function avatarColor(name: string | null | undefined = ''): string {
  let hash = 0;
  for (let i = 0; i < (name ?? '').length; i++) hash = name!.charCodeAt(i) + ((hash << 5) - hash);
  return `hsl(${Math.abs(hash) % 360}, 55%, 42%)`;
}

const PLAIN_LETTERS: Record<string, string> = { ı: 'i', ş: 's', ö: 'o', ü: 'u', ç: 'c', ğ: 'g' };

/** Normalizes both the query and the searched text, so that "isik" finds "IŞIK". */
export const normalizeSearchText = (value: unknown = ''): string =>
  lowerTurkish(String(value ?? ''))
    .replace(/[ışöüçğ]/g, (letter) => PLAIN_LETTERS[letter]!)
    .trim();

/**
 * For example "5 Oca 2025"; null for a missing or invalid date.
 * @deprecated Turkish in every language: take `formatDeviceDateTime` of `data/device-time`.
 */
export function formatDate(value: string | number | Date | null | undefined): string | null {
  return formatDeviceDateTime(value, 'tr-TR', { day: 'numeric', month: 'short', year: 'numeric' }) || null;
}
