import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { DAY_WIDTH, dayKey, isSameDay, isSameMonth, monthGrid } from '@/ui/calendar-days';
import { fonts, useAppTheme } from '@/ui/theme';
import { indexDays } from '../entries/day-indices';
import type { CalendarEntry, DatedTask } from '../entries/types';
import { DayCell } from './DayCell';
import { weekdayNames } from './month-names';

export type MonthGridProps = {
  tasks: DatedTask[];
  entries: CalendarEntry[];
  selected: Date;
  today: Date;
  onSelect: (day: Date) => void;
};

/** Six weeks with the names of their days. */
export function MonthGrid({
  month,
  selected,
  today,
  onSelect,
  ...content
}: MonthGridProps & { month: Date }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const days = monthGrid(month);
  const { tasksByDay, entriesByDay, typesByDay, startDays } = indexDays(days, content.tasks, content.entries);
  return (
    <View>
      <View style={styles.row}>
        {weekdayNames(t).map((name) => (
          <Text key={name} numberOfLines={1} style={[styles.weekday, { color: colors.muted }]}>
            {name}
          </Text>
        ))}
      </View>
      <View style={styles.grid}>
        {days.map((day) => {
          const key = dayKey(day);
          return (
            <DayCell
              key={key}
              day={day}
              types={typesByDay.get(key)}
              count={(entriesByDay.get(key)?.length ?? 0) + (tasksByDay.get(key)?.length ?? 0)}
              isStart={startDays.has(key)}
              isSelected={isSameDay(day, selected)}
              isToday={isSameDay(day, today)}
              isOutside={!isSameMonth(day, month)}
              onPress={onSelect}
            />
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: 6 },
  weekday: { width: DAY_WIDTH, textAlign: 'center', fontFamily: fonts.semibold, fontSize: 11 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
});
