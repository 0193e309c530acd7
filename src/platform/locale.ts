import { getCalendars, getLocales } from 'expo-localization';

/** The user's languages as tags such as "pl-PL", the preferred one first. */
export const deviceLocales = (): string[] => getLocales().map((locale) => locale.languageTag);

const resolvedTimeZone = () => new Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC';

export function deviceTimeZone(): string {
  try {
    return getCalendars()[0]?.timeZone || resolvedTimeZone();
  } catch {
    return resolvedTimeZone();
  }
}
