import { useTranslation } from 'react-i18next';
import { Calendar } from 'react-native-calendars';
import { Ionicons } from '@/ui/icons';
import { type ColorPalette, fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { languageCode } from './calendar-names';

type Props = {
  /** Any day of the month on show, as YYYY-MM-DD. */
  month: string;
  selectedDay: string;
  onDayPress: (day: string) => void;
  onMonthChange: (month: string) => void;
};

const MONDAY = 1;

export function MonthView({ month, selectedDay, onDayPress, onMonthChange }: Props) {
  const { i18n } = useTranslation();
  const { colors, colorScheme } = useAppTheme();
  const language = languageCode(i18n.language);

  return (
    <Calendar
      // The view takes its names and colours only once.
      key={`${language}-${colorScheme}`}
      initialDate={month}
      firstDay={MONDAY}
      markedDates={{
        [selectedDay]: {
          selected: true,
          selectedColor: colors.primary,
          selectedTextColor: onPrimary(colors),
          // Read out after the date, in place of the view's English words.
          accessibilityLabel: '✓',
        },
      }}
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

/** The look of every month view of the app. */
export const calendarTheme = (colors: ColorPalette) =>
  ({
    calendarBackground: colors.surface,
    monthTextColor: colors.text,
    dayTextColor: colors.text,
    textSectionTitleColor: colors.muted,
    todayTextColor: colors.primary,
    selectedDayBackgroundColor: colors.primary,
    selectedDayTextColor: onPrimary(colors),
    textDisabledColor: colors.subtleText,
    arrowColor: colors.primary,
    textDayFontFamily: fonts.medium,
    textMonthFontFamily: fonts.bold,
    textDayHeaderFontFamily: fonts.semibold,
    // The faces carry their own weight.
    textDayFontWeight: 'normal',
    textMonthFontWeight: 'normal',
    textDayHeaderFontWeight: 'normal',
  }) as const;
