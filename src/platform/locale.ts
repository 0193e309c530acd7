import { getCalendars, getLocales } from 'expo-localization';
import { now } from './clock';

/** The user's languages as tags such as "pl-PL", the preferred one first. */
export const deviceLocales = (): string[] => getLocales().map((locale) => locale.languageTag);

const resolvedTimeZone = () => new Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC';

export function readTimeZone(): string {
  try {
    return getCalendars()[0]?.timeZone || resolvedTimeZone();
  } catch {
    return resolvedTimeZone();
  }
}

// Cached, since a screen asks for each date that it formats; but only briefly, since people travel.
const READ_AGAIN_AFTER = 1000;
let known = { timeZone: '', at: 0 };

export function deviceTimeZone(): string {
  if (Math.abs(now() - known.at) > READ_AGAIN_AFTER) known = { timeZone: readTimeZone(), at: now() };
  return known.timeZone;
}
