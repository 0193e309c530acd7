import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

/** Nothing is known of the checklist, and the server can't be asked. */
export function LoadFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.box}>
      <Ionicons name="cloud-offline-outline" size={34} color={colors.subtleText} />
      <Text style={[styles.text, { color: colors.muted }]}>{t('checklistDetail.errors.loadFailed')}</Text>
      <Pressable
        accessibilityRole="button"
        onPress={onRetry}
        style={({ pressed }) => [
          styles.button,
          { borderColor: colors.border, backgroundColor: colors.surface },
          pressed && styles.pressed,
        ]}
      >
        <Text style={[styles.label, { color: colors.primary }]}>{t('checklistItem.retry')}</Text>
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
  pressed: { opacity: 0.7 },
});
