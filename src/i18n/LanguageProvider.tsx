import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { tellPageLanguage } from '@/platform/screen/page-language';
import { i18n } from './instance.ts';
import {
  isLanguage,
  type Language,
  loadStoredLanguage,
  normalizeLanguage,
  persistLanguage,
} from './language.ts';
import { syncLocaleToServer } from './locale-sync.ts';

export interface AppLanguage {
  language: Language;
  setLanguage: (language: string) => Promise<void>;
}

const LanguageContext = createContext<AppLanguage | null>(null);

export function LanguageProvider({ children }: { children: ReactNode }) {
  const [language, show] = useState<Language>(() => normalizeLanguage(i18n.language));
  // True once the user has chosen: a stored language that is read later must not replace the choice.
  const chosen = useRef(false);

  useEffect(() => {
    let mounted = true;
    const applyStored = async () => {
      const stored = await loadStoredLanguage();
      if (chosen.current) return;
      await i18n.changeLanguage(stored);
      if (mounted) show(stored);
    };
    // If it can't be read, the device's language stays in force.
    applyStored().catch(() => undefined);
    return () => {
      mounted = false;
    };
  }, []);

  useEffect(() => tellPageLanguage(language), [language]);

  const setLanguage = async (code: string) => {
    if (!isLanguage(code)) return;
    chosen.current = true;
    show(code);
    await i18n.changeLanguage(code);
    persistLanguage(code).catch(() => undefined);
    syncLocaleToServer(code);
  };

  return <LanguageContext value={{ language, setLanguage }}>{children}</LanguageContext>;
}

export function useAppLanguage(): AppLanguage {
  const value = useContext(LanguageContext);
  if (!value) throw new Error('useAppLanguage must be used inside LanguageProvider');
  return value;
}
