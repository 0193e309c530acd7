import { Pressable, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { type Language, localeTag, useTranslation } from '@/i18n';
import { FittedText, hapticFeedback } from '@/ui/widgets';
import { useHomeLook } from '../look/HomeLook';
import { itemKey, type UpcomingDay } from '../sections/home-sections';

const MOST_DOTS = 3;
const LONGEST_SHORT_NAME = 6;

type Props = {
  days: readonly UpcomingDay[];
  language: Language;
  selected: number;
  onSelect: (index: number) => void;
};

export function DayStrip({ days, language, selected, onSelect }: Props) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  return (
    <View accessibilityRole="tablist" style={styles.days}>
      {days.map(({ date, items }, index) => {
        const isActive = index === selected;
        const weekday = formatDeviceDateTime(date, localeTag(language), { weekday: 'short' });
        const name = index === 0 ? t('home.upcoming.tomorrow') : weekday;
        return (
          <Pressable
            key={date.getTime()}
            accessibilityRole="tab"
            aria-selected={isActive}
            onPress={() => {
              hapticFeedback.selection();
              onSelect(index);
            }}
            style={[styles.day, isActive && styles.dayActive]}
          >
            <FittedText
              minimumFontScale={0.6}
              style={[
                styles.dayName,
                name.length > LONGEST_SHORT_NAME && styles.dayNameLong,
                isActive && styles.dayNameActive,
              ]}
            >
              {name}
            </FittedText>
            <Text style={[styles.dayNumber, isActive && styles.dayNumberActive]}>{date.getDate()}</Text>
            <View style={styles.dayDots}>
              {items.slice(0, MOST_DOTS).map((item) => (
                <View key={itemKey(item)} style={[styles.dayDot, isActive && styles.dayDotActive]} />
              ))}
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}
