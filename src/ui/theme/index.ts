export { type AppTheme, AppThemeProvider, type ThemePreference, useAppTheme } from './AppThemeProvider';
export { type ColorPalette, colors, darkColors, lightColors, onPrimary } from './palettes';
export { createResourceCardStyles } from './resource-card-styles';
export { componentTokens, fonts, HEADER_ICON_SIZE, radius, spacing } from './tokens';
