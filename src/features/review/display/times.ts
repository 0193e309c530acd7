import type { TFunction } from 'i18next';
import { formatDeviceDateTime } from '@/data/device-time';

type Time = string | number | Date | null | undefined;

const timeOf = (value: Time): number => (value ? new Date(value).getTime() : Number.NaN);

/** The age of an event, such as "5 min"; "" for a missing or invalid time. */
export function reviewTimeAgo(time: Time, t: TFunction, now: number): string {
  const at = timeOf(time);
  if (Number.isNaN(at)) return '';
  const minutes = Math.max(0, Math.round((now - at) / 60_000));
  if (minutes < 1) return t('projectAdmin.ago.justNow');
  if (minutes < 60) return t('projectAdmin.ago.minutes', { count: minutes });
  const hours = Math.round(minutes / 60);
  if (hours < 24) return t('projectAdmin.ago.hours', { count: hours });
  return t('projectAdmin.ago.days', { count: Math.round(hours / 24) });
}

/** Since when a task is blocked. */
export function blockedSince(time: Time, t: TFunction, now: number): string {
  const age = reviewTimeAgo(time, t, now);
  return age === t('projectAdmin.ago.justNow')
    ? t('taskBlocker.blockedJustNow')
    : t('taskBlocker.blockedSince', { time: age });
}

/** For example "Jan 05"; "" for a missing or invalid time. */
export function reviewDate(time: Time, locale?: string): string {
  const at = timeOf(time);
  if (Number.isNaN(at)) return '';
  return formatDeviceDateTime(at, locale || 'tr', { day: '2-digit', month: 'short' });
}
