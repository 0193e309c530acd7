import { MonthCalendar } from '../pickers';
import { onPrimary, useAppTheme } from '../theme';
import { type DateRange, daysOf } from './range';

type Props = {
  /** Any day of the month on show, as YYYY-MM-DD. */
  month: string;
  range: DateRange;
  /** Earlier days can't be pressed. */
  firstDay?: string;
  onDayPress: (day: string) => void;
  onMonthChange: (month: string) => void;
};

/** The month with the range marked as one period. */
export function RangeCalendar({ month, range, firstDay, onDayPress, onMonthChange }: Props) {
  const { colors } = useAppTheme();
  const days = daysOf(range);
  const marks = days.map((day, index) => {
    const startingDay = index === 0;
    const endingDay = index === days.length - 1;
    const isEnd = startingDay || endingDay;
    return [
      day,
      {
        startingDay,
        endingDay,
        color: isEnd ? colors.primary : colors.selected,
        textColor: isEnd ? onPrimary(colors) : colors.text,
      },
    ] as const;
  });
  return (
    <MonthCalendar
      month={month}
      minDate={firstDay}
      disableAllTouchEventsForDisabledDays
      markingType="period"
      markedDates={Object.fromEntries(marks)}
      onDayPress={onDayPress}
      onMonthChange={onMonthChange}
    />
  );
}
