import type { ComponentProps } from 'react';
// The package's own index would bring all its other views along.
import Calendar from 'react-native-calendars/src/calendar';
import { useTranslation } from '@/i18n';
import { type ColorPalette, fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { languageCode } from './calendar-names';
import { MonthHeader } from './MonthHeader';
import { firstOfMonth } from './month-rules';

type Props = Pick<ComponentProps<typeof Calendar>, 'markedDates' | 'markingType' | 'minDate'> & {
  /** Any day of the month on show; days and months are texts such as 2025-03-31. */
  month: string;
  onDayPress: (day: string) => void;
  /** Asks for the month that lies so many later. */
  addMonths: (months: number) => void;
  /** Called once a new month is drawn. */
  onMonthShown?: () => void;
};

/** Six weeks. Without it the arrows move at each shorter month, and the next tap presses "Done" in their place. */
const GRID_HEIGHT = 6 * 48;
// Also the first column of `MonthHeader`.
const MONDAY = 1;

/** One month in the app's colours and language. */
export function MonthCalendar({ month, onDayPress, addMonths, onMonthShown, ...days }: Props) {
  const { i18n } = useTranslation();
  const { colors, colorScheme } = useAppTheme();
  return (
    <Calendar
      {...days}
      // The calendar reads its names and colours only on mount.
      key={`${languageCode(i18n.language)}-${colorScheme}`}
      initialDate={firstOfMonth(month)}
      // The calendar never changes the month by itself: it would tell of it late, and quick presses would then have
      // it and `month` change each other for ever.
      disableMonthChange
      firstDay={MONDAY}
      onDayPress={({ dateString }) => onDayPress(dateString)}
      onPressArrowLeft={() => addMonths(-1)}
      onPressArrowRight={() => addMonths(1)}
      onMonthChange={onMonthShown}
      customHeader={MonthHeader}
      theme={calendarTheme(colors)}
    />
  );
}

const calendarTheme = (colors: ColorPalette) =>
  ({
    calendarBackground: colors.surface,
    dayTextColor: colors.text,
    todayTextColor: colors.primary,
    selectedDayBackgroundColor: colors.primary,
    selectedDayTextColor: onPrimary(colors),
    textDisabledColor: colors.subtleText,
    textDayFontFamily: fonts.medium,
    // The font files have their weights built in.
    textDayFontWeight: 'normal',
    'stylesheet.calendar.main': { monthView: { minHeight: GRID_HEIGHT } },
  }) as const;
