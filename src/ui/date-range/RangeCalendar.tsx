import { Calendar } from 'react-native-calendars';
import { useAppLanguage } from '@/i18n';
import { Ionicons } from '../icons';
import { calendarTheme } from '../pickers';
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

const MONDAY = 1;

/** The month with the range marked as one period. */
export function RangeCalendar({ month, range, firstDay, onDayPress, onMonthChange }: Props) {
  const { language } = useAppLanguage();
  const { colors, colorScheme } = useAppTheme();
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
    <Calendar
      // The view takes its names and colours only once.
      key={`${language}-${colorScheme}`}
      initialDate={month}
      firstDay={MONDAY}
      minDate={firstDay}
      disableAllTouchEventsForDisabledDays
      markingType="period"
      markedDates={Object.fromEntries(marks)}
      onDayPress={({ dateString }) => onDayPress(dateString)}
      onMonthChange={({ dateString }) => onMonthChange(dateString)}
      renderArrow={(direction) => (
        <Ionicons
          name={direction === 'left' ? 'chevron-back' : 'chevron-forward'}
          size={20}
          color={colors.primary}
        />
      )}
      theme={calendarTheme(colors)}
    />
  );
}
