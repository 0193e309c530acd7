import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { timeSince } from './detail-view';

type Props = { state: 'overdue' | 'missed'; dueAt: number; now: number };

/** Says that the reminder is overdue or was missed. */
export function StatusBanner({ state, dueAt, now }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isOverdue = state === 'overdue';
  const { unit, count } = timeSince(dueAt, now);
  const title = isOverdue
    ? t('remindersPage.detail.overdueTitle', { ago: t(`remindersPage.detail.ago.${unit}`, { count }) })
    : t('remindersPage.detail.missedTitle');
  return (
    <View style={[styles.banner, { backgroundColor: isOverdue ? `${colors.danger}1A` : colors.surfaceSoft }]}>
      <Ionicons
        name={isOverdue ? 'alert-circle-outline' : 'close-circle-outline'}
        size={22}
        color={isOverdue ? colors.danger : colors.muted}
      />
      <View style={styles.texts}>
        <Text style={[styles.title, { color: isOverdue ? colors.danger : colors.text }]}>{title}</Text>
        <Text style={[styles.body, { color: colors.muted }]}>{t(`remindersPage.detail.${state}Body`)}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { padding: spacing.lg, flexDirection: 'row', gap: spacing.md, borderRadius: radius.lg },
  texts: { flex: 1, gap: 3 },
  title: { fontFamily: fonts.bold, fontSize: 14.5 },
  body: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
