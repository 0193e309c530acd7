import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  look?: 'primary' | 'secondary' | 'text';
  icon: IconName;
  label: string;
  /** True while a request is in flight. The primary button then shows a spinner. */
  disabled?: boolean;
  onPress: () => void;
};

export function FeedButton({ look = 'secondary', icon, label, disabled = false, onPress }: Props) {
  const { colors } = useAppTheme();
  const color = { primary: onPrimary(colors), secondary: colors.primary, text: colors.danger }[look];
  const ground = {
    primary: { backgroundColor: colors.primary, borderColor: colors.primary },
    secondary: { backgroundColor: colors.card, borderColor: colors.border },
    text: { borderColor: 'transparent' },
  }[look];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, ground, (pressed || disabled) && styles.dim]}
    >
      {disabled && look === 'primary' ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <Ionicons name={icon} size={19} color={color} />
      )}
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  dim: { opacity: 0.6 },
  label: { fontFamily: fonts.semibold, fontSize: 15 },
});
