import { memo } from 'react';
import { Text, View } from 'react-native';
import type { PickerStyles } from './picker-styles';

type Props = { value: number; selected: boolean; styles: PickerStyles };

/** One row of a wheel. Memoized, so that a moving wheel redraws two rows and not sixty. */
export const WheelItem = memo(function WheelItem({ value, selected, styles }: Props) {
  return (
    <View style={styles.wheelRow}>
      <Text allowFontScaling={false} style={selected ? styles.selectedTime : styles.neighborTime}>
        {String(value).padStart(2, '0')}
      </Text>
    </View>
  );
});
