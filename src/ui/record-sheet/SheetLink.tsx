import { Pressable, StyleSheet, Text } from 'react-native';
import { type IconName, Ionicons } from '../icons';
import { fonts, spacing, useAppTheme } from '../theme';

type Props = { icon: IconName; label: string; onPress: () => void };

/** A row of a record's sheet that opens something else. */
export function SheetLink({ icon, label, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={19} color={colors.primary} />
      <Text style={[styles.label, { color: colors.text }]}>{label}</Text>
      <Ionicons name="chevron-forward" size={17} color={colors.subtleText} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  pressed: { opacity: 0.6 },
  label: { flex: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
});
