/*
 * Builds the frame that the cards share; a style placed after it can override single values, such
 * as the border color.
 */
import type { ViewStyle } from 'react-native';
import { type ColorPalette, radius, spacing } from '@/ui/theme';

export const cardStyle = (colors: ColorPalette): ViewStyle => ({
  padding: spacing.md,
  gap: 10,
  borderWidth: 1,
  borderRadius: radius.lg,
  borderColor: colors.border,
  backgroundColor: colors.card,
});
