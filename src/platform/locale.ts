import { getCalendars, getLocales } from 'expo-localization';

/** The user's languages as tags such as "pl-PL", the preferred one first. */
export const deviceLocales = (): string[] => getLocales().map((locale) => locale.languageTag);

export const deviceTimeZone = (): string => getCalendars()[0]?.timeZone ?? 'UTC';
