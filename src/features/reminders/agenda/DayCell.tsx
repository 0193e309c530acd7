import { Pressable, StyleSheet, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { DAY_WIDTH } from '@/ui/calendar-days';
import { fonts, useAppTheme } from '@/ui/theme';
import type { ReminderDayMarker } from './entries';

type Props = {
  day: Date;
  marker?: ReminderDayMarker;
  isSelected: boolean;
  isToday: boolean;
  /** The day belongs to a neighbouring month. */
  isOutside: boolean;
  height: number;
  onPress: (day: Date) => void;
};

export function DayCell({ day, marker, isSelected, isToday, isOutside, height, onPress }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const dot = marker?.overdue ? colors.danger : marker?.pending ? colors.primary : colors.subtleText;
  const ink = isSelected ? colors.bg : isToday ? colors.primary : isOutside ? colors.subtleText : colors.text;
  const date = formatDeviceDateTime(day, localeTag(i18n.language), { day: 'numeric', month: 'long' });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('remindersPage.calendar.dayLabel', { date, count: marker?.count ?? 0 })}
      aria-selected={isSelected}
      onPress={() => onPress(day)}
      style={[styles.cell, { height }]}
    >
      <View
        style={[
          styles.circle,
          isToday && { borderWidth: 1.5, borderColor: colors.primary },
          isSelected && { backgroundColor: colors.primary },
        ]}
      >
        <Text
          maxFontSizeMultiplier={1.7}
          style={[styles.number, (isSelected || isToday) && styles.bold, { color: ink }]}
        >
          {day.getDate()}
        </Text>
      </View>
      <View style={[styles.dot, marker && { backgroundColor: dot }]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cell: { width: DAY_WIDTH, alignItems: 'center', justifyContent: 'center', gap: 3 },
  circle: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  number: { fontFamily: fonts.medium, fontSize: 14, fontVariant: ['tabular-nums'] },
  bold: { fontFamily: fonts.bold },
  dot: { width: 5, height: 5, borderRadius: 2.5 },
});
