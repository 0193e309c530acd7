import type { ComponentProps } from 'react';
// The package's own index would bring all its other views along.
import Calendar from 'react-native-calendars/src/calendar';
import { useTranslation } from '@/i18n';
import { type ColorPalette, fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { languageCode } from './calendar-names';
import { type Month, MonthHeader } from './MonthHeader';
import { firstOfMonth } from './month-rules';

type Props = Pick<ComponentProps<typeof Calendar>, 'markedDates' | 'markingType' | 'minDate'> & {
  /** Any day of the month on show; days and months are texts such as 2025-03-31. */
  month: string;
  onDayPress: (day: string) => void;
  onMonthChange: (month: string) => void;
};

const MONDAY = 1;

/** One month in the app's look and language. The caller marks days on it. */
export function MonthCalendar({ month, onDayPress, onMonthChange, ...days }: Props) {
  const { i18n } = useTranslation();
  const { colors, colorScheme } = useAppTheme();
  // The calendar tells of a new month late. After a quick second press, `month` and the calendar's own month would
  // then change each other for ever. So each press tells of it at once.
  const show = (day: string, months = 0) => onMonthChange(firstOfMonth(day, months));
  const step = (months: number) => (go: () => void, shown?: Month) => {
    go();
    if (shown) show(shown.toString('yyyy-MM-dd'), months);
  };
  return (
    <Calendar
      {...days}
      // The calendar reads its names and colours only on mount.
      key={`${languageCode(i18n.language)}-${colorScheme}`}
      initialDate={firstOfMonth(month)}
      firstDay={MONDAY}
      onDayPress={({ dateString }) => {
        show(dateString);
        onDayPress(dateString);
      }}
      onPressArrowLeft={step(-1)}
      onPressArrowRight={step(1)}
      onMonthChange={({ dateString }) => show(dateString)}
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
  }) as const;
