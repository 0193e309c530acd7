import { deviceTimeZone } from '@/platform/locale';

export const getDeviceTimeZone = deviceTimeZone;

type Look = Intl.DateTimeFormatOptions;

/** Cached: on a phone, creating a format takes far longer than using it. */
const formats = new Map<string, Intl.DateTimeFormat>();

export function dateFormat(locale: string, look: Look): Intl.DateTimeFormat {
  const key = `${locale} ${JSON.stringify(look)}`;
  const format = formats.get(key) ?? new Intl.DateTimeFormat(locale, look);
  formats.set(key, format);
  return format;
}

/** Formats a date in the device's own time zone; "" if it is missing or invalid. */
export function formatDeviceDateTime(
  date: Date | string | number | null | undefined,
  locale: string,
  options: Look = {},
): string {
  const value = new Date(date ?? Number.NaN);
  if (Number.isNaN(value.getTime())) return '';
  return dateFormat(locale, { ...options, timeZone: getDeviceTimeZone() }).format(value);
}
