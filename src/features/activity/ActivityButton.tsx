import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { label: string; isBusy?: boolean; onPress: () => void };

export function ActivityButton({ label, isBusy = false, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: colors.primarySurface },
        pressed && styles.pressed,
      ]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={colors.primary} />
      ) : (
        <Text style={[styles.label, { color: colors.primary }]}>{label}</Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 42,
    minWidth: 130,
    marginTop: spacing.md,
    paddingHorizontal: spacing.lg,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  pressed: { opacity: 0.7 },
  label: { fontFamily: fonts.bold, fontSize: 13 },
});
