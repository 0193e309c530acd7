import { DarkTheme, DefaultTheme, type Theme } from 'expo-router';
import type { ColorPalette } from '@/ui/theme';

/** The navigator's own theme with the app's colours in it. */
export function navigationTheme(colors: ColorPalette, isDark: boolean): Theme {
  const base = isDark ? DarkTheme : DefaultTheme;
  return {
    ...base,
    colors: {
      ...base.colors,
      primary: colors.primary,
      background: colors.bg,
      card: colors.surface,
      text: colors.text,
      border: colors.border,
      notification: colors.danger,
    },
  };
}
