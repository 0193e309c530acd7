import { MonthCalendar } from '../pickers';
import { onPrimary, useAppTheme } from '../theme';
import { type DateRange, daysOf, endsOf } from './range';

type Props = {
  /** Any day of the month on show, as YYYY-MM-DD. */
  month: string;
  range: DateRange;
  /** Earlier days can't be pressed. */
  firstDay?: string;
  onDayPress: (day: string) => void;
  addMonths: (months: number) => void;
};

/** The month with the range marked as one period. */
export function RangeCalendar({ month, range, firstDay, onDayPress, addMonths }: Props) {
  const { colors } = useAppTheme();
  const [first, last] = endsOf(range);
  const marks = daysOf(range, month).map((day) => {
    const startingDay = day === first;
    const endingDay = day === last;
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
      markingType="period"
      markedDates={Object.fromEntries(marks)}
      onDayPress={onDayPress}
      addMonths={addMonths}
    />
  );
}
