import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { useColorScheme } from 'react-native';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { type ColorPalette, darkColors, lightColors } from './palettes';

const STORAGE_KEY = '@vemra/theme-preference';
const PREFERENCES = ['system', 'light', 'dark'] as const;

export type ThemePreference = (typeof PREFERENCES)[number];

export type AppTheme = {
  preference: ThemePreference;
  setPreference: (value: ThemePreference) => void;
  colorScheme: 'light' | 'dark';
  isDark: boolean;
  colors: ColorPalette;
};

const isPreference = (value: unknown): value is ThemePreference =>
  PREFERENCES.includes(value as ThemePreference);

const ThemeContext = createContext<AppTheme | null>(null);

export function AppThemeProvider({ children }: { children: ReactNode }) {
  const deviceScheme = useColorScheme();
  // Null means "system". A choice that is made before the stored one has been read wins over it.
  const [chosen, setChosen] = useState<ThemePreference | null>(null);
  const preference = chosen ?? 'system';

  useEffect(() => {
    let shown = true;
    keyValueStore
      .get(STORAGE_KEY)
      .then((stored) => {
        if (shown && isPreference(stored)) setChosen((current) => current ?? stored);
      })
      .catch(() => undefined);
    return () => {
      shown = false;
    };
  }, []);

  const setPreference = (value: ThemePreference) => {
    if (!isPreference(value)) return;
    setChosen(value);
    keyValueStore.set(STORAGE_KEY, value).catch(() => undefined);
  };

  const isDark = preference === 'dark' || (preference === 'system' && deviceScheme === 'dark');
  const theme: AppTheme = {
    preference,
    setPreference,
    colorScheme: isDark ? 'dark' : 'light',
    isDark,
    colors: isDark ? darkColors : lightColors,
  };
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

export function useAppTheme(): AppTheme {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useAppTheme must be used inside AppThemeProvider');
  return theme;
}
