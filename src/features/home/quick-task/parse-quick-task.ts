import type { Language } from '@/i18n/language';
import { lowerTurkish, upperIn } from '@/i18n/letter-case';
import { dayAfter } from '@/ui/calendar-days';

/** What one typed line says of a task. */
export type QuickTaskParse = {
  title: string;
  /** Days from today. */
  dayOffset: number | null;
  /** The day word, as it is repeated to the user. */
  dayLabel: string | null;
  /** As HH:MM. */
  time: string | null;
  /** A part of a project's name, or the name of a new project. */
  tag: string | null;
};

const NEAR_DAYS = ['bugün', 'yarın'];
/** In the order of `Date.getDay()`. */
const WEEKDAYS = ['pazar', 'pazartesi', 'salı', 'çarşamba', 'perşembe', 'cuma', 'cumartesi'];
const TIME = /^(\d{1,2})[:.](\d{2})$/;

export const capitalized = (text: string, language: Language = 'tr'): string =>
  upperIn(language, text.slice(0, 1)) + text.slice(1);

/** A weekday is the next one of its name, never today. */
function dayOffsetOf(word: string, today: number): number | null {
  const near = NEAR_DAYS.indexOf(word);
  if (near >= 0) return near;
  const weekday = WEEKDAYS.indexOf(word);
  return weekday >= 0 ? (weekday - today + 7) % 7 || 7 : null;
}

function timeOf(word: string): string | null {
  const [, hour = '', minute = ''] = TIME.exec(word) ?? [];
  return hour && Number(hour) < 24 && Number(minute) < 60 ? `${hour.padStart(2, '0')}:${minute}` : null;
}

/**
 * Takes the first day, the first time and the first tag out of the line. All other words form the title. Day
 * names are Turkish in every language, but the title's first letter is capitalized as in the app's language.
 */
export function parseQuickTask(text: string, now: Date, language?: Language): QuickTaskParse {
  const parse: QuickTaskParse = { title: '', dayOffset: null, dayLabel: null, time: null, tag: null };
  const title: string[] = [];
  for (const word of text.split(/\s+/).filter(Boolean)) {
    const day = parse.dayOffset === null ? dayOffsetOf(lowerTurkish(word), now.getDay()) : null;
    const time = parse.time === null ? timeOf(word) : null;
    if (parse.tag === null && word.length > 1 && word.startsWith('#')) parse.tag = word.slice(1);
    else if (day !== null)
      Object.assign(parse, { dayOffset: day, dayLabel: capitalized(lowerTurkish(word)) });
    else if (time !== null) parse.time = time;
    else title.push(word);
  }
  return { ...parse, title: capitalized(title.join(' '), language) };
}

export function quickTaskDate(
  { dayOffset, time }: Pick<QuickTaskParse, 'dayOffset' | 'time'>,
  now: Date,
): Date {
  const date = dayAfter(now, dayOffset ?? 0);
  const [hour = 0, minute = 0] = time?.split(':').map(Number) ?? [];
  date.setHours(hour, minute, 0, 0);
  return date;
}
