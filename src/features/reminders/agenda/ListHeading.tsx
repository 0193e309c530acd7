import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { isSameDay } from '@/ui/calendar-days';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { capitalized, dateIn } from './day-texts';
import { modeOf, type Period, statusFilterOf } from './period';

type Props = { period: Period; today: Date; count: number; onClearDay: () => void };

/** Names the day or month whose reminders stand below. */
export function ListHeading({ period, today, count, onClearDay }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { anchor, selected } = period;
  const filter = statusFilterOf(period);
  const title = isSameDay(selected, today)
    ? t('remindersPage.calendar.todayList')
    : selected
      ? dateIn(i18n.language, selected, 'fullDay')
      : dateIn(i18n.language, anchor, 'monthAndYear');
  const chip = [styles.chip, { color: colors.primary, backgroundColor: colors.primarySurface }];
  return (
    <View style={styles.row}>
      <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, { color: colors.text }]}>
        {capitalized(i18n.language, title)}
      </Text>
      {count > 0 && <Text style={chip}>{count}</Text>}
      {filter && <Text style={chip}>{t(`remindersPage.filters.${filter}`)}</Text>}
      {modeOf(period) === 'month' && selected && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('remindersPage.calendar.clearDay')}
          hitSlop={8}
          onPress={onClearDay}
        >
          <Ionicons name="close-circle" size={20} color={colors.muted} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 30, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { flexShrink: 1, marginRight: 'auto', fontFamily: fonts.bold, fontSize: 16 },
  chip: {
    minWidth: 26,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 11,
    overflow: 'hidden',
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 12,
  },
});
