import { deviceTimeZone } from '@/platform/locale';

export const getDeviceTimeZone = deviceTimeZone;

/** The date in the device's own time zone; nothing for what is no date. */
export function formatDeviceDateTime(
  date: Date | string | number | null | undefined,
  locale: string,
  options: Intl.DateTimeFormatOptions = {},
): string {
  const value = new Date(date ?? Number.NaN);
  if (Number.isNaN(value.getTime())) return '';
  return new Intl.DateTimeFormat(locale, { ...options, timeZone: getDeviceTimeZone() }).format(value);
}
