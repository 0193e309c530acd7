import { formatDeviceDateTime } from '@/data/device-time';

/** "5 March 2026" as the language writes it, or null for what is no date. */
export function longDate(value: string | null | undefined, locale: string): string | null {
  return formatDeviceDateTime(value, locale, { day: 'numeric', month: 'long', year: 'numeric' }) || null;
}
