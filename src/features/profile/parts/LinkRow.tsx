import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { icon: IconName; title: string; hint?: string; color?: string; onPress: () => void };

/** A row that opens a page or a sheet. */
export function LinkRow({ icon, title, hint, color, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={21} color={color ?? colors.primary} />
      <View style={styles.texts}>
        <Text style={[styles.title, { color: color ?? colors.text }]}>{title}</Text>
        {hint !== undefined && <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>}
      </View>
      <Ionicons name="chevron-forward" size={18} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    paddingVertical: spacing.sm,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});
