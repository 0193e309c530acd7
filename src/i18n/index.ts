export { useTranslation } from 'react-i18next';
export { countText } from './count-text.ts';
export { i18n } from './instance.ts';
export { type AppLanguage, LanguageProvider, useAppLanguage } from './LanguageProvider.tsx';
export {
  getDeviceLanguage,
  LANGUAGE_STORAGE_KEY,
  type Language,
  loadStoredLanguage,
  normalizeLanguage,
  persistLanguage,
  SUPPORTED_LANGUAGES,
} from './language.ts';
export { lowerIn, lowerTurkish, upperIn, upperTurkish } from './letter-case.ts';
export { connectLocaleSync, resetLocaleSync, syncLocaleToServer } from './locale-sync.ts';
export { localeTag } from './locale-tag.ts';
export type { TextIn, TextKey } from './text-key.ts';
