import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { isSameDay, isSameMonth, startOfWeek, weekDays } from '@/ui/calendar-days';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { capitalized, dateIn } from './day-texts';
import { modeOf, type Period } from './period';

type Props = {
  period: Period;
  today: Date;
  onNavigate: (step: 1 | -1) => void;
  onToggleMode: () => void;
  onToday: () => void;
};

export function CalendarHeader({ period, today, onNavigate, onToggleMode, onToday }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { anchor, selected } = period;
  const isMonth = modeOf(period) === 'month';
  const isCurrent = isMonth ? isSameMonth(anchor, today) : isSameDay(startOfWeek(anchor), startOfWeek(today));
  const isAtToday = isCurrent && (!selected || isSameDay(selected, today));

  const textOf = (date: Date, format: Parameters<typeof dateIn>[2]) =>
    capitalized(i18n.language, dateIn(i18n.language, date, format));
  const week = weekDays(anchor);
  const ends = [week[0], week[6]].map((day) => textOf(day as Date, 'shortDay')).join(' – ');
  const small = isMonth
    ? textOf(anchor, 'monthAndYear')
    : isCurrent
      ? capitalized(i18n.language, t('remindersPage.calendar.thisWeek'))
      : ends;
  const title = isMonth && !selected ? textOf(anchor, 'month') : textOf(selected ?? anchor, 'fullShortDay');

  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t(`remindersPage.calendar.${isMonth ? 'showWeek' : 'showMonth'}`)}
        onPress={onToggleMode}
        style={styles.titles}
      >
        <Text numberOfLines={1} style={[styles.small, { color: colors.muted }]}>
          {small}
        </Text>
        <View style={styles.titleRow}>
          <FittedText style={[styles.title, { color: colors.text }]}>{title}</FittedText>
          <Ionicons name={isMonth ? 'chevron-up' : 'chevron-down'} size={15} color={colors.muted} />
        </View>
      </Pressable>
      {!isAtToday && (
        <Pressable
          accessibilityRole="button"
          onPress={onToday}
          style={[styles.today, { backgroundColor: colors.primarySurface }]}
        >
          <Text style={[styles.todayText, { color: colors.primary }]}>
            {t('remindersPage.calendar.today')}
          </Text>
        </Pressable>
      )}
      <Arrow icon="chevron-back" label="previous" onPress={() => onNavigate(-1)} />
      <Arrow icon="chevron-forward" label="next" onPress={() => onNavigate(1)} />
    </View>
  );
}

type ArrowProps = { icon: IconName; label: 'previous' | 'next'; onPress: () => void };

function Arrow({ icon, label, onPress }: ArrowProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(`remindersPage.calendar.${label}`)}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.arrow, { borderColor: colors.border }, pressed && { opacity: 0.6 }]}
    >
      <Ionicons name={icon} size={17} color={colors.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  titles: { flex: 1, minHeight: 40, justifyContent: 'center' },
  small: { fontFamily: fonts.medium, fontSize: 11.5 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  title: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 16 },
  today: { minHeight: 30, paddingHorizontal: 11, justifyContent: 'center', borderRadius: 15 },
  todayText: { fontFamily: fonts.bold, fontSize: 12 },
  arrow: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.md,
  },
});
