import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { DAY_WIDTH } from '@/ui/calendar-days';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { CONTENT_TYPES, type ContentType } from '../entries/types';
import { useTypeColors } from '../palette';
import { DayRing, RING_SIZE } from './DayRing';

type Props = {
  day: Date;
  types: ReadonlySet<ContentType> | undefined;
  /** The number of entries on the day, done tasks included. */
  count: number;
  isStart: boolean;
  isSelected: boolean;
  isToday: boolean;
  /** The day belongs to the month before or after. */
  isOutside: boolean;
  onPress: (day: Date) => void;
};

export function DayCell({ day, types, count, isStart, isSelected, isToday, isOutside, ...props }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const contentTypeColors = useTypeColors();
  const [isFocused, setIsFocused] = useState(false);
  const shownTypes = CONTENT_TYPES.filter((type) => types?.has(type));
  const hasContent = shownTypes.length > 0;
  const date = formatDeviceDateTime(day, localeTag(i18n.language));
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('calendarPage.accessibility.day', { date, count })}
      aria-selected={isSelected}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      onPress={() => props.onPress(day)}
      style={styles.cell}
    >
      <View style={styles.area}>
        <DayRing
          typeColors={shownTypes.map((type) => contentTypeColors[type])}
          selected={isSelected || isFocused}
          isToday={isToday}
          colors={colors}
          accent={contentTypeColors.selection}
        />
        <Text
          style={[
            styles.number,
            { color: isOutside && !hasContent ? colors.primaryLight : colors.text },
            hasContent && styles.withContent,
            isSelected && styles.selected,
          ]}
        >
          {day.getDate()}
        </Text>
        {isStart && (
          <View
            style={[
              styles.flag,
              { backgroundColor: colors.card, borderColor: colors.border },
              isOutside && styles.faded,
            ]}
          >
            <Ionicons name="flag" size={9} color={contentTypeColors.task} />
          </View>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cell: { width: DAY_WIDTH, height: 48, alignItems: 'center' },
  area: { width: RING_SIZE, height: RING_SIZE, alignItems: 'center', justifyContent: 'center' },
  number: { fontFamily: fonts.semibold, fontSize: 13 },
  withContent: { fontFamily: fonts.bold },
  selected: { fontFamily: fonts.extrabold },
  flag: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 15,
    height: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 8,
    pointerEvents: 'none',
  },
  faded: { opacity: 0.45 },
});
