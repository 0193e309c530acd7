import { deviceLocales } from '@/platform/locale';
import { keyValueStore } from '@/platform/storage/key-value-store';

/** In the order in which the preferences screen offers them. */
export const SUPPORTED_LANGUAGES = ['en', 'tr', 'pl'] as const;
export type Language = (typeof SUPPORTED_LANGUAGES)[number];

/** One choice for the device, whoever is signed in. */
export const LANGUAGE_STORAGE_KEY = '@vemra/language';

export const isLanguage = (code: string): code is Language =>
  (SUPPORTED_LANGUAGES as readonly string[]).includes(code);

/** The language of a tag such as "pl-PL", "TR" or "tr_TR"; English if the app doesn't have it. */
export function normalizeLanguage(tag: unknown): Language {
  const code = String(tag ?? '')
    .split(/[-_]/)[0]!
    .toLowerCase();
  return isLanguage(code) ? code : 'en';
}

export const getDeviceLanguage = (): Language => normalizeLanguage(deviceLocales()[0]);

export async function loadStoredLanguage(): Promise<Language> {
  const stored = await keyValueStore.get(LANGUAGE_STORAGE_KEY);
  return stored ? normalizeLanguage(stored) : getDeviceLanguage();
}

export async function persistLanguage(language: string): Promise<Language> {
  const code = normalizeLanguage(language);
  await keyValueStore.set(LANGUAGE_STORAGE_KEY, code);
  return code;
}
