/*
 * Draws the row of short weekday names in the current language. Each label is as wide as a
 * calendar day, DAY_WIDTH, so that it can stand above its column.
 */
import { StyleSheet, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { addDays, DAY_WIDTH } from '@/ui/calendar-days';
import { fonts, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { capitalized } from './day-texts';

/**
 * Only the weekday matters: adding 0 to 6 days gives Monday to Sunday.
 */
const A_MONDAY = new Date(2024, 0, 1);

/** Monday first. */
const labelsIn = (language: string) =>
  Array.from({ length: 7 }, (_, day) =>
    capitalized(
      language,
      formatDeviceDateTime(addDays(A_MONDAY, day), localeTag(language), { weekday: 'short' }),
    ),
  );

export function WeekdayLabels() {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  // Indexes 5 and 6 are Saturday and Sunday and get the subtler colour. The labels are also the
  // keys, so the seven names must differ.
  return (
    <View style={styles.row}>
      {labelsIn(i18n.language).map((label, day) => (
        <FittedText key={label} style={[styles.label, { color: day < 5 ? colors.muted : colors.subtleText }]}>
          {label}
        </FittedText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { marginTop: 10, marginBottom: 4, flexDirection: 'row' },
  label: { width: DAY_WIDTH, textAlign: 'center', fontFamily: fonts.semibold, fontSize: 11 },
});
