import type { TFunction } from 'i18next';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag } from '@/i18n';
import { startOfDay } from '@/ui/calendar-days';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
const TIME = { hour: '2-digit', minute: '2-digit' } as const;

/** How long ago, or when. Empty for an invalid date. */
export function relativeTime(date: string, t: TFunction, locale: string, now: number): string {
  const time = Date.parse(date);
  const minutes = Math.floor((now - time) / MINUTE_MS);
  const today = startOfDay(new Date(now)).getTime();
  if (minutes < 1) return t('notificationsPage.time.justNow');
  if (minutes < 60) return t('notificationsPage.time.minutesAgo', { count: minutes });
  if (time >= today) return t('notificationsPage.time.hoursAgo', { count: Math.floor(minutes / 60) });
  const write = (options: Intl.DateTimeFormatOptions) =>
    formatDeviceDateTime(time, localeTag(locale), options);
  if (time >= today - DAY_MS) return t('notificationsPage.time.yesterdayAt', { time: write(TIME) });
  return write({ day: '2-digit', month: 'short', ...TIME });
}
