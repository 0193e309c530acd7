/*
 * Supplies the frame, the dividing line and the heading that the settings sections share. They
 * keep no state and take their colours from the theme while rendering, so the style sheet holds
 * only sizes and shapes.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

/** The frame around rows that belong together. */
export function Panel({ children }: { children: ReactNode }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.panel, { borderColor: colors.border, backgroundColor: colors.card }]}>
      {children}
    </View>
  );
}

/** The line between two rows of a panel. */
export function Divider() {
  const { colors } = useAppTheme();
  return <View style={[styles.divider, { backgroundColor: colors.border }]} />;
}

/**
 * Without a count, or with 0, there is no badge. The comparison with 0 matters: a bare 0 would be
 * rendered outside a Text, which React Native does not allow.
 */
export function SectionTitle({ text, count = 0 }: { text: string; count?: number }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.title}>
      <Text accessibilityRole="header" style={[styles.text, { color: colors.text }]}>
        {text}
      </Text>
      {count > 0 && (
        <Text style={[styles.count, { color: colors.text, backgroundColor: colors.surfaceSoft }]}>
          {count}
        </Text>
      )}
    </View>
  );
}

/**
 * The panel pads only its sides, so its content brings its own space above and below.
 */
const styles = StyleSheet.create({
  panel: { paddingHorizontal: spacing.md, borderWidth: 1, borderRadius: radius.lg },
  divider: { height: StyleSheet.hairlineWidth },
  title: { marginTop: spacing.sm, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  text: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 16, lineHeight: 21 },
  count: {
    minWidth: 22,
    paddingHorizontal: 7,
    borderRadius: 11,
    overflow: 'hidden',
    textAlign: 'center',
    fontFamily: fonts.semibold,
    fontSize: 12,
    lineHeight: 22,
  },
});
