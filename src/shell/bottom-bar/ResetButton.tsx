import { Pressable, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

export function ResetButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { borderColor: colors.border },
        pressed && { backgroundColor: colors.selectedSoft },
      ]}
    >
      <Ionicons name="refresh-outline" size={18} color={colors.primary} />
      <Text style={[styles.label, { color: colors.primary }]}>{t('bottomBar.reset')}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    marginTop: spacing.md,
    borderRadius: radius.md,
    borderWidth: 1,
  },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
});
