import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { isSameDay } from '@/ui/calendar-days';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { capitalized, dateIn } from './day-texts';

/** The heading above the reminders of one day in a month's list. */
export function AgendaDay({ date, count, today }: { date: Date; count: number; today: Date }) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const isToday = isSameDay(date, today);
  const weekday = capitalized(i18n.language, dateIn(i18n.language, date, 'weekday'));
  return (
    <View style={styles.heading}>
      <Text
        accessibilityRole="header"
        style={[styles.date, { color: isToday ? colors.primary : colors.text }]}
      >
        {dateIn(i18n.language, date, 'dayAndMonth')}
      </Text>
      <Text numberOfLines={1} style={[styles.weekday, { color: colors.muted }]}>
        {isToday ? t('remindersPage.calendar.today') : weekday}
      </Text>
      <Text style={[styles.count, { color: colors.primary, backgroundColor: colors.primarySurface }]}>
        {count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: {
    marginTop: spacing.sm,
    marginBottom: spacing.sm,
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: spacing.sm,
  },
  date: { fontFamily: fonts.bold, fontSize: 14.5 },
  weekday: { flex: 1, fontFamily: fonts.regular, fontSize: 12.5 },
  count: {
    minWidth: 24,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 11.5,
  },
});
