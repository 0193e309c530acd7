/*
 * Turns message times into day keys and into short texts for the chat and its lists. "Today" is
 * decided by comparing day keys, so it means the local calendar day and not the last 24 hours. The
 * current time is passed in as `now`, which makes the results repeatable.
 */
import { formatDeviceDateTime } from '@/data/device-time';
import { dateOf } from '@/data/times';

/** The local day of a time, as a key; "x" for an invalid time. */
export function dayKey(time: string | null | undefined): string {
  const date = dateOf(time);
  // Month and day have no leading zeros, as in "2026-3-1": compare keys for equality, but don't
  // sort by them.
  return date ? `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()}` : 'x';
}

type DayWords = { today: string; yesterday: string };

export function dayLabel(time: string, now: number, locale: string, words: DayWords): string {
  const date = dateOf(time);
  if (!date) return '';
  const today = new Date(now);
  // Day 0 rolls back into the month before: from March 1 it gives February 28. Subtracting 24
  // hours could miss the day when clocks change.
  const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1);
  if (dayKey(time) === dayKey(today.toISOString())) return words.today;
  if (dayKey(time) === dayKey(yesterday.toISOString())) return words.yesterday;
  return formatDeviceDateTime(date, locale, { day: 'numeric', month: 'long', year: 'numeric' });
}

export const clockText = (time: string | null | undefined, locale: string): string =>
  formatDeviceDateTime(dateOf(time), locale, { hour: '2-digit', minute: '2-digit' });

export const foundTimeText = (time: string | null | undefined, locale: string): string =>
  formatDeviceDateTime(dateOf(time), locale, {
    day: 'numeric',
    month: 'short',
    hour: '2-digit',
    minute: '2-digit',
  });

/** For the list of conversations: the time of a message from today, the day of an older one. */
export function lastMessageTime(time: string | null | undefined, now: number, locale: string): string {
  const date = dateOf(time);
  if (!date) return '';
  // The ISO text is in UTC, but `dayKey` reads local day parts from it.
  const isToday = dayKey(time) === dayKey(new Date(now).toISOString());
  return isToday
    ? clockText(time, locale)
    : formatDeviceDateTime(date, locale, { day: 'numeric', month: 'short' });
}
