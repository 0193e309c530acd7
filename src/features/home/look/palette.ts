/*
 * Maps the theme's colours to the roles they play on home. Pale variants append two hex digits of
 * alpha to a colour, so those theme colours must be in six-digit hex form: 1A is 26 of 255, about
 * 10%, and 1F is 31, about 12%.
 */
import type { ColorPalette } from '@/ui/theme';

/** The colours of home, most of them from the theme, named after what home uses them for. */
export function homePalette(colors: ColorPalette, isDark: boolean) {
  // Used on the accent and on the toast alike, since both have colors.primary as their background.
  const onAccent = isDark ? colors.primarySurface : colors.fabIcon;
  return {
    accent: colors.primary,
    accentSoft: colors.selectedSoft,
    accentTint: `${colors.primary}1A`,
    onAccent,
    bg: colors.bg,
    card: colors.bg,
    surface: colors.surface,
    text: colors.text,
    muted: colors.muted,
    faint: colors.subtleText,
    line: colors.border,
    track: colors.surfaceSoft,
    ghost: colors.surfaceSoft,
    selected: colors.selected,
    warn: colors.warning,
    warnSoft: `${colors.warning}1F`,
    danger: colors.danger,
    dangerSoft: `${colors.danger}1F`,
    violet: isDark ? '#B5ABE6' : '#7E70C2',
    violetTint: isDark ? '#B5ABE62E' : '#7E70C21F',
    workDot: colors.primaryMedium,
    toast: colors.primary,
    onToast: onAccent,
    undo: isDark ? colors.primarySurface : colors.primaryLight,
    scrim: colors.backdrop,
    moods: { night: '#4F6FAF', morning: '#F2B872', day: colors.primaryMedium, evening: '#8B7FC7' },
    submenuTones: [
      { row: colors.surface, icon: colors.primarySurface },
      { row: colors.surfaceSoft, icon: colors.selected },
      { row: colors.selectedSoft, icon: colors.complementaryPastel },
      { row: colors.surface, icon: colors.surfaceSoft },
    ],
  };
}

/**
 * Inferred, so a colour added above is part of the type at once.
 */
export type HomePalette = ReturnType<typeof homePalette>;
