import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  icon?: IconName;
  iconColor?: string;
  text: string;
  retryLabel: string;
  onRetry: () => void;
};

/** Shown when content couldn't be loaded, with a button to try again. */
export function LoadFailure({ icon = 'cloud-offline-outline', iconColor, text, retryLabel, onRetry }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.box}>
      <Ionicons name={icon} size={34} color={iconColor ?? colors.subtleText} />
      <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>
      <Pressable
        accessibilityRole="button"
        onPress={onRetry}
        style={({ pressed }) => [
          styles.button,
          { borderColor: colors.border, backgroundColor: pressed ? colors.surfaceSoft : colors.surface },
        ]}
      >
        <Text style={[styles.label, { color: colors.primary }]}>{retryLabel}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingVertical: 32, paddingHorizontal: 24, alignItems: 'center', gap: spacing.md },
  text: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  button: {
    minHeight: 44,
    paddingHorizontal: 18,
    justifyContent: 'center',
    borderRadius: radius.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  label: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
});
