/*
 * Turns dates into text for the agenda. dateIn picks a named set of options and passes it on with
 * the language's locale tag; capitalized raises letters at the start of the text or after
 * whitespace, so one after a hyphen stays as it is.
 */
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, normalizeLanguage, upperIn } from '@/i18n';

/**
 * satisfies checks the options yet keeps the exact keys, so dateIn accepts only these names.
 */
const FORMATS = {
  month: { month: 'long' },
  monthAndYear: { month: 'long', year: 'numeric' },
  shortDay: { day: 'numeric', month: 'short' },
  dayAndMonth: { day: 'numeric', month: 'long' },
  weekday: { weekday: 'long' },
  fullDay: { weekday: 'long', day: 'numeric', month: 'long' },
  fullShortDay: { weekday: 'long', day: 'numeric', month: 'short' },
  time: { hour: '2-digit', minute: '2-digit' },
  hour: { hour: 'numeric' },
} satisfies Record<string, Intl.DateTimeFormatOptions>;

export const dateIn = (language: string, date: Date, format: keyof typeof FORMATS): string =>
  formatDeviceDateTime(date, localeTag(language), FORMATS[format]);

/** Each word with a capital, by the rules of the language. */
export const capitalized = (language: string, text: string): string =>
  text.replace(/(^|\s)(\p{L})/gu, (_, space, letter) => space + upperIn(normalizeLanguage(language), letter));
