/*
 * Draws the centred placeholder for a list without rows: an icon on a tinted tile, a line of text
 * and, when one is given, a fainter hint below it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

/**
 * `!!hint` turns a missing or an empty hint into false, so that no bare string ends up directly in
 * the View, where React Native allows text only inside a Text.
 */
export function Empty({ icon, text, hint }: { icon: IconName; text: string; hint?: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.empty}>
      <View style={[styles.tile, { backgroundColor: colors.surfaceSoft }]}>
        <Ionicons name={icon} size={26} color={colors.muted} />
      </View>
      <Text style={[styles.text, { color: colors.text }]}>{text}</Text>
      {!!hint && <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { paddingVertical: 40, paddingHorizontal: spacing.xl, alignItems: 'center', gap: spacing.sm },
  tile: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: radius.lg },
  text: { textAlign: 'center', fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  hint: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
