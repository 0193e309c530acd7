import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  icon: IconName;
  label: string;
  count: number;
  /** Absent while everything shows. */
  onShowAll?: () => void;
};

/** Names the chosen filter, which the bottom bar shows only as an icon. */
export function FilterBar({ icon, label, count, onShowAll }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.bar}>
      <Ionicons name={icon} size={16} color={colors.primary} />
      <Text style={[styles.label, { color: colors.text }]}>{label}</Text>
      <View style={[styles.count, { backgroundColor: colors.selectedSoft }]}>
        <Text style={[styles.countText, { color: colors.text }]}>{count}</Text>
      </View>
      {onShowAll && (
        <Pressable accessibilityRole="button" hitSlop={12} onPress={onShowAll} style={styles.showAll}>
          <Text style={[styles.showAllText, { color: colors.primary }]}>
            {t('notificationsPage.showAll')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
  },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
  count: { minWidth: 24, paddingHorizontal: 7, paddingVertical: 2, borderRadius: radius.md },
  countText: { textAlign: 'center', fontFamily: fonts.semibold, fontSize: 12 },
  showAll: { marginLeft: 'auto' },
  showAllText: { fontFamily: fonts.semibold, fontSize: 13 },
});
