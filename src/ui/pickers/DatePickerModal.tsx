import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { onPrimary, useAppTheme } from '@/ui/theme';
import { MonthCalendar } from './MonthCalendar';
import { dateText, firstOfMonth, onDay } from './month-rules';
import { createMonthSwipe } from './month-swipe';
import { PickerSheet } from './PickerSheet';
import { createStyles } from './picker-styles';

type Props = {
  visible: boolean;
  value: Date;
  onClose: () => void;
  /** Gets the chosen day with the time of `value`; the caller closes the picker. */
  onConfirm: (date: Date) => void;
};

export function DatePickerModal({ visible, value, onClose, onConfirm }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = createStyles(colors);
  const [selected, setSelected] = useState(value);
  const [month, setMonth] = useState(() => firstOfMonth(dateText(value)));
  const offset = useSharedValue(0);
  const addMonths = (months: number) => setMonth((current) => firstOfMonth(current, months));
  const [swipe] = useState(() => createMonthSwipe(offset, addMonths));

  const sliding = useAnimatedStyle(() => ({
    opacity: interpolate(Math.abs(offset.get()), [0, 320], [1, 0.35], 'clamp'),
    transform: [{ translateX: offset.get() }],
  }));

  return (
    <PickerSheet
      visible={visible}
      title={t('dateTimePicker.dateTitle')}
      styles={styles}
      onClose={onClose}
      onDone={() => onConfirm(selected)}
    >
      <View style={styles.month} {...swipe.handlers}>
        <Animated.View style={sliding}>
          <MonthCalendar
            month={month}
            markedDates={{
              [dateText(selected)]: {
                selected: true,
                selectedColor: colors.primary,
                selectedTextColor: onPrimary(colors),
                // Read out after the date, in place of English words from the calendar package.
                accessibilityLabel: '✓',
              },
            }}
            onDayPress={(day) => {
              setSelected((current) => onDay(current, day));
              setMonth(day);
            }}
            addMonths={addMonths}
            onMonthShown={swipe.monthShown}
          />
        </Animated.View>
      </View>
    </PickerSheet>
  );
}
