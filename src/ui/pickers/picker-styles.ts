import { StyleSheet } from 'react-native';
import { type ColorPalette, componentTokens, fonts, radius, spacing } from '@/ui/theme';
import { ROW_HEIGHT } from './wheel';

/** The styles of both picker sheets. */
export const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    backdrop: {
      flex: 1,
      justifyContent: 'flex-end',
      padding: spacing.sm,
      backgroundColor: colors.backdrop,
    },
    outside: StyleSheet.absoluteFill,
    sheet: {
      flexShrink: 1,
      overflow: 'hidden',
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      borderRadius: 24,
      backgroundColor: colors.surface,
      shadowColor: colors.primary,
      shadowOffset: componentTokens.surfaceShadowOffset,
      shadowOpacity: componentTokens.surfaceShadowOpacity,
      shadowRadius: componentTokens.surfaceShadowRadius,
      elevation: 8,
    },
    header: {
      minHeight: 52,
      paddingHorizontal: spacing.lg,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.border,
    },
    headerAction: { minWidth: 64, minHeight: 44, justifyContent: 'center', alignItems: 'flex-start' },
    headerActionEnd: { alignItems: 'flex-end' },
    title: { flex: 1, fontFamily: fonts.bold, fontSize: 16, textAlign: 'center', color: colors.text },
    cancel: { fontFamily: fonts.regular, fontSize: 14, color: colors.muted },
    done: { fontFamily: fonts.extrabold, fontSize: 14, color: colors.primary },

    month: { overflow: 'hidden' },

    timePicker: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: spacing.lg,
      paddingTop: spacing.md,
    },
    timeColumn: { flex: 1, alignItems: 'center', gap: 5 },
    timeLabel: { fontFamily: fonts.bold, fontSize: 11, letterSpacing: 0.6, color: colors.muted },
    stepButton: { width: 52, height: 34, alignItems: 'center', justifyContent: 'center' },
    wheel: { width: 110, height: 3 * ROW_HEIGHT },
    wheelBand: {
      position: 'absolute',
      top: ROW_HEIGHT,
      width: '100%',
      height: ROW_HEIGHT,
      borderRadius: radius.lg,
      borderWidth: 1.5,
      borderColor: colors.primary,
      pointerEvents: 'none',
    },
    wheelBandFill: {
      ...StyleSheet.absoluteFill,
      borderRadius: 14,
      backgroundColor: colors.primarySurface,
      opacity: 0.55,
    },
    wheelRows: { paddingVertical: ROW_HEIGHT },
    wheelRow: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
    neighborTime: { fontFamily: fonts.semibold, fontSize: 20, opacity: 0.65, color: colors.subtleText },
    selectedTime: {
      fontFamily: fonts.extrabold,
      fontSize: 38,
      fontVariant: ['tabular-nums'],
      color: colors.primary,
    },
    timeSeparator: {
      fontFamily: fonts.extrabold,
      fontSize: 38,
      color: colors.text,
      // Level with the middle rows, which each column's label pushes down by half its height.
      transform: [{ translateY: 4 }],
    },
    minutePresets: {
      flexDirection: 'row',
      justifyContent: 'center',
      gap: spacing.sm,
      paddingTop: spacing.lg,
    },
    minutePreset: {
      minWidth: 54,
      minHeight: 38,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.md,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.bg,
    },
    minutePresetActive: { borderColor: colors.primary, backgroundColor: colors.selected },
    minutePresetText: { fontFamily: fonts.bold, fontSize: 13, color: colors.muted },
    minutePresetTextActive: { color: colors.primary },
  });

export type PickerStyles = ReturnType<typeof createStyles>;
