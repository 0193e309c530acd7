import { StyleSheet, Text, View } from 'react-native';
import { weekDayNames } from 'react-native-calendars/src/dateutils';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';

/** What the calendar gives to its header. */
type Props = {
  month: { toString: (format: string) => string };
  onPressArrowLeft: () => void;
  onPressArrowRight: () => void;
};

/** Names the month and leads to others. The package's own header is hidden from a phone's screen readers. */
export function MonthHeader({ month, onPressArrowLeft, onPressArrowRight }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const button = { color: colors.primary, size: 40, iconSize: 20, hitSlop: 20 };
  return (
    <>
      <View style={styles.row}>
        <HeaderButton
          {...button}
          icon="chevron-back"
          label={t('remindersPage.calendar.previous')}
          onPress={onPressArrowLeft}
        />
        {/* The calendar itself announces a new month. */}
        <Text allowFontScaling={false} style={[styles.title, { color: colors.text }]}>
          {month.toString('MMMM yyyy')}
        </Text>
        <HeaderButton
          {...button}
          icon="chevron-forward"
          label={t('remindersPage.calendar.next')}
          onPress={onPressArrowRight}
        />
      </View>
      {/* Each day says its weekday. */}
      <View aria-hidden style={styles.week}>
        {weekDayNames(1).map((name: string) => (
          <Text
            key={name}
            allowFontScaling={false}
            numberOfLines={1}
            style={[styles.day, { color: colors.muted }]}
          >
            {name}
          </Text>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    marginTop: 6,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  title: { margin: 10, fontFamily: fonts.bold, fontSize: 16 },
  week: { marginTop: 7, flexDirection: 'row', justifyContent: 'space-around' },
  day: {
    width: 32,
    marginTop: 2,
    marginBottom: 7,
    textAlign: 'center',
    fontFamily: fonts.semibold,
    fontSize: 13,
  },
});
