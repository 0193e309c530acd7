import { formatDeviceDateTime } from '@/data/device-time';
import type { IsoTime, Task } from '@/data/records';
import { type Language, localeTag } from '@/i18n';
import { startOfDay } from '@/ui/calendar-days';

type Time = Date | IsoTime | null | undefined;

export type DayMoment = 'night' | 'morning' | 'day' | 'evening';

export function momentOf(now: Date): DayMoment {
  const hour = now.getHours();
  if (hour < 5) return 'night';
  if (hour < 12) return 'morning';
  return hour < 18 ? 'day' : 'evening';
}

/** The date under which home lists a task. Null if the task has none. */
export const taskDate = ({ dueDate, startDate }: Pick<Task, 'dueDate' | 'startDate'>): IsoTime | null =>
  dueDate || startDate || null;

/** Where a task stands in its day. Only a time that somebody named has no seconds: other dates mean the whole day. */
export function taskMoment(date: IsoTime): IsoTime {
  const time = new Date(date);
  return time.getTime() % 60_000 === 0 ? date : startOfDay(time).toISOString();
}

/** Midnight stands for a day without a time. */
export function hasTime(time: Time): boolean {
  const date = new Date(time ?? Number.NaN);
  return !Number.isNaN(date.getTime()) && (date.getHours() !== 0 || date.getMinutes() !== 0);
}

export const timeLabel = (time: Time, language: Language): string =>
  hasTime(time)
    ? formatDeviceDateTime(time, localeTag(language), { hour: '2-digit', minute: '2-digit' })
    : '';

export const shortDate = (time: Time, language: Language): string =>
  formatDeviceDateTime(time, localeTag(language), { day: 'numeric', month: 'short' });

export const longDate = (date: Date, language: Language): string =>
  formatDeviceDateTime(date, localeTag(language), { weekday: 'long', day: 'numeric', month: 'long' });
