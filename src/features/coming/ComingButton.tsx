import { Pressable, StyleSheet, Text } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { label: string; onPress: () => void; selected?: boolean };

export function ComingButton({ label, onPress, selected = false }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={selected}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { borderColor: colors.border, backgroundColor: selected ? colors.selected : colors.surface },
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.label, { color: colors.primary }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 160,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.lg,
    borderRadius: radius.md,
    borderWidth: 1,
  },
  pressed: { opacity: 0.7 },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
});
