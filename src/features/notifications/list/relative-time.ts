/*
 * Words a date by its age, from "just now" to a full date and time. The checks go from newest to
 * oldest, and each relies on the earlier ones having failed.
 */
import type { TFunction } from 'i18next';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag } from '@/i18n';
import { dayAfter } from '@/ui/calendar-days';

const MINUTE_MS = 60_000;
const TIME = { hour: '2-digit', minute: '2-digit' } as const;

/** How long ago, or when. Empty for an invalid date. */
export function relativeTime(date: string, t: TFunction, locale: string, now: number): string {
  const time = Date.parse(date);
  const minutes = Math.floor((now - time) / MINUTE_MS);
  const startOf = (day: number) => dayAfter(new Date(now), day).getTime();
  // Also taken for dates in the future, whose minutes are negative.
  if (minutes < 1) return t('notificationsPage.time.justNow');
  // Tested before the day: at 00:10, something from 23:50 is 20 minutes ago, not yesterday.
  if (minutes < 60) return t('notificationsPage.time.minutesAgo', { count: minutes });
  if (time >= startOf(0)) return t('notificationsPage.time.hoursAgo', { count: Math.floor(minutes / 60) });
  const write = (options: Intl.DateTimeFormatOptions) =>
    formatDeviceDateTime(time, localeTag(locale), options);
  if (time >= startOf(-1)) return t('notificationsPage.time.yesterdayAt', { time: write(TIME) });
  return write({ day: '2-digit', month: 'short', ...TIME });
}
