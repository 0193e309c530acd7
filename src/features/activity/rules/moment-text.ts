import { formatDeviceDateTime } from '@/data/device-time';

/** For example "Jan 5, 2026, 02:05 PM"; "" for a missing or invalid time. */
export function momentText(time: string | null | undefined, locale: string): string {
  return formatDeviceDateTime(time, locale, {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });
}
