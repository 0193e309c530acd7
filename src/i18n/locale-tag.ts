import { normalizeLanguage } from './language.ts';

const TAGS = { en: 'en-US', tr: 'tr-TR', pl: 'pl-PL' } as const;

/** The tag with a region, for dates, times and numbers: `formatDeviceDateTime(date, localeTag(language))`. */
export const localeTag = (language: string) => TAGS[normalizeLanguage(language)];
