/*
 * Builds the styles of an alert: a centred card over a backdrop that fills the screen. The card
 * can't grow taller than the padded layer, and its body may shrink while the buttons keep their
 * height, so a long message gives way before the buttons do. Buttons share the width equally in a
 * row, or stand on top of each other, with a divider style for either case.
 */
import { StyleSheet } from 'react-native';
import { type ColorPalette, fonts, spacing } from '@/ui/theme';

/**
 * Each call makes a new sheet, which stays valid while both arguments are the same. The padding of
 * 28 leaves the dialog 304 points on a screen 360 wide; at 412 it would be 356, so `maxWidth`
 * holds it at 340.
 */
export const createAlertStyles = (colors: ColorPalette, isDark: boolean) =>
  StyleSheet.create({
    layer: { flex: 1, justifyContent: 'center', alignItems: 'center', padding: 28 },
    backdrop: {
      ...StyleSheet.absoluteFill,
      backgroundColor: isDark ? 'rgba(0,0,0,0.6)' : 'rgba(36,63,70,0.3)',
    },
    dialog: {
      width: '100%',
      maxWidth: 340,
      maxHeight: '100%',
      borderRadius: 18,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      shadowColor: colors.text,
      shadowOffset: { width: 0, height: 20 },
      shadowRadius: 40,
      shadowOpacity: isDark ? 0.3 : 0.1,
      elevation: 10,
    },
    body: { flexGrow: 0, flexShrink: 1 },
    bodyContent: { paddingTop: 28, paddingHorizontal: 20, paddingBottom: spacing.xl },
    heading: { flexDirection: 'row', gap: 10 },
    // Level with the title's first line.
    icon: { opacity: 0.9, marginTop: 4 },
    title: {
      flex: 1,
      fontFamily: 'serif',
      fontSize: 19,
      lineHeight: 26,
      fontWeight: '500',
      letterSpacing: 0.1,
      color: colors.text,
    },
    message: {
      marginTop: 10,
      paddingLeft: 28,
      fontFamily: fonts.regular,
      fontSize: 14,
      lineHeight: 22,
      letterSpacing: 0.1,
      color: colors.muted,
    },
    buttons: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.borderSoft },
    row: { flexDirection: 'row' },
    button: {
      minHeight: 50,
      paddingVertical: spacing.sm,
      paddingHorizontal: spacing.lg,
      alignItems: 'center',
      justifyContent: 'center',
    },
    buttonInRow: { flex: 1 },
    pressed: { opacity: 0.55 },
    dividerLeft: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: colors.borderSoft },
    dividerAbove: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.borderSoft },
    label: { fontSize: 14.5, letterSpacing: 0.2, textAlign: 'center' },
  });
