import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { message: string; isError: boolean; onRetry: () => void };

/** Says that there is nothing, or that it could not be loaded. */
export function EmptyState({ message, isError, onRetry }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const accent = isError ? colors.danger : colors.primary;
  return (
    <View style={styles.box}>
      <View
        style={[styles.circle, { backgroundColor: isError ? `${colors.danger}1A` : colors.primarySurface }]}
      >
        <Ionicons name={isError ? 'cloud-offline-outline' : 'alarm-outline'} size={26} color={accent} />
      </View>
      <Text style={[styles.message, { color: isError ? colors.danger : colors.muted }]}>{message}</Text>
      {isError && (
        <Pressable
          accessibilityRole="button"
          onPress={onRetry}
          style={[styles.retry, { borderColor: colors.border, backgroundColor: colors.surface }]}
        >
          <Ionicons name="refresh" size={16} color={colors.text} />
          <Text style={[styles.retryText, { color: colors.text }]}>
            {t('remindersPage.retry', { defaultValue: 'Retry' })}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingVertical: 44, paddingHorizontal: spacing.xl, alignItems: 'center', gap: spacing.md },
  circle: { width: 60, height: 60, borderRadius: 30, alignItems: 'center', justifyContent: 'center' },
  message: { textAlign: 'center', fontFamily: fonts.medium, fontSize: 14, lineHeight: 20 },
  retry: {
    minHeight: 44,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  retryText: { fontFamily: fonts.semibold, fontSize: 13.5 },
});
