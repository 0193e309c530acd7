/*
 * Draws a bordered button with an icon and a label that runs `onPress`, for secondary actions
 * within the form; it keeps no state.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { label: string; icon: IconName; onPress: () => void };

/** A quiet button inside the form. */
export function SheetAction({ label, icon, onPress }: Props) {
  const { colors } = useAppTheme();
  // The style is a function because the pressed tint depends on the touch state, which `Pressable`
  // passes in. When idle, `pressed &&` gives false, which React Native skips in a style list.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { borderColor: colors.border },
        pressed && { backgroundColor: colors.selectedSoft },
      ]}
    >
      <Ionicons name={icon} size={17} color={colors.primary} />
      <Text style={[styles.label, { color: colors.primary }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  label: { flexShrink: 1, fontFamily: fonts.semibold, fontSize: 13.5 },
});
