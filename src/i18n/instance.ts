// The phone's script engine has no plural rules; they must be there before the instance is made.
import 'intl-pluralrules';
import { createInstance } from 'i18next';
import { initReactI18next } from 'react-i18next';
import en from './dictionaries/en/index.ts';
import pl from './dictionaries/pl/index.ts';
import tr from './dictionaries/tr/index.ts';
import { getDeviceLanguage, SUPPORTED_LANGUAGES } from './language.ts';

declare module 'i18next' {
  interface CustomTypeOptions {
    resources: { translation: typeof en };
    nsSeparator: false;
  }
}

export const i18n = createInstance();

i18n.use(initReactI18next).init({
  resources: {
    en: { translation: en },
    tr: { translation: tr },
    pl: { translation: pl },
  },
  lng: getDeviceLanguage(),
  fallbackLng: 'en',
  supportedLngs: [...SUPPORTED_LANGUAGES],
  // Ready at once, so that the first frame is translated.
  initAsync: false,
  // Keys may end in a value from the server, which may hold a colon.
  nsSeparator: false,
  interpolation: { escapeValue: false },
  react: { useSuspense: false },
  // If a key names a group of texts, return the default text or the key itself.
  returnedObjectHandler: (key, _group, options) => options.defaultValue ?? key,
});
