/*
 * Shows a labelled note with a colored bar on its left, in the danger color for warnings and in
 * neutral colors otherwise.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { label: string; text?: string | null; isWarning?: boolean };

/** What somebody wrote about the work. */
export function Quote({ label, text, isWarning = false }: Props) {
  const { colors } = useAppTheme();
  // Null, undefined and an empty text all render nothing, label included, so callers can pass a
  // note without checking it.
  if (!text) return null;
  // The added 14 is a hex alpha of 20 out of 255, about 8 percent, which needs a danger color of
  // six hex digits.
  const look = isWarning
    ? { borderLeftColor: colors.danger, backgroundColor: `${colors.danger}14` }
    : { borderLeftColor: colors.border, backgroundColor: colors.surfaceSoft };
  return (
    <View style={[styles.quote, look]}>
      <Text style={[styles.label, { color: isWarning ? colors.danger : colors.muted }]}>{label}</Text>
      <Text style={[styles.text, { color: colors.text }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  quote: {
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    gap: 2,
    borderLeftWidth: 3,
    borderRadius: radius.sm,
  },
  label: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 19 },
});
