import { StyleSheet } from 'react-native';
import type { ColorPalette } from '@/ui/theme';

export const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    button: {
      width: 40,
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 13,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderSoft,
      backgroundColor: colors.surface,
      shadowColor: colors.primaryDark,
      shadowOffset: { width: 0, height: 3 },
      shadowOpacity: 0.06,
      shadowRadius: 8,
      elevation: 1,
    },
    pressed: { backgroundColor: colors.selectedSoft, transform: [{ scale: 0.94 }] },
    disabled: { opacity: 0.4 },
    icon: {
      width: 18,
      height: 13,
      alignItems: 'flex-start',
      justifyContent: 'space-between',
      pointerEvents: 'none',
    },
    line: { height: 2, borderRadius: 1, backgroundColor: colors.text },
    lineLong: { width: 18 },
    lineShort: { width: 11, opacity: 0.7 },
    lineMid: { width: 15 },
  });
