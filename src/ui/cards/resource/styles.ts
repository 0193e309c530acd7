import { StyleSheet } from 'react-native';
import { type ColorPalette, fonts, radius, spacing } from '@/ui/theme';

/** The styles of note and checklist cards. */
export const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    body: { flexGrow: 1 },
    fixedBody: { flex: 1, overflow: 'hidden', marginBottom: 22 },
    // An empty title keeps its line.
    heading: { minHeight: 20, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
    dot: { marginRight: 0 },
    title: {
      flexShrink: 1,
      // Titles with unseen changes are italic: the last letter needs room to lean.
      paddingRight: 3,
      fontFamily: fonts.bold,
      fontSize: 15,
      lineHeight: 20,
      color: colors.text,
    },
    checklistHeading: { gap: 6, marginBottom: spacing.xs },
    text: { marginTop: 7, fontFamily: fonts.regular, color: colors.muted },
    fixedText: { fontSize: 10, lineHeight: 15 },
    growingText: { fontSize: 11.5, lineHeight: 16 },
    row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginTop: spacing.xs },
    rowText: { flex: 1, minWidth: 0, fontFamily: fonts.regular, color: colors.text },
    doneText: { color: colors.subtleText },
    drawing: { height: 52, marginTop: 10 },
    thumbnails: { flexDirection: 'row', gap: 6, marginTop: 10 },
    fixedThumbnail: {
      width: 48,
      height: 36,
      borderWidth: 1,
      borderColor: colors.border,
      borderRadius: 5,
    },
    growingThumbnail: { flex: 1, height: 56, borderRadius: radius.sm },
  });

export type ResourceCardStyles = ReturnType<typeof createStyles>;
