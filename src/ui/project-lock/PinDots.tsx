import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '../theme';
import { hapticFeedback } from '../widgets';
import { PIN_LENGTH } from './pin';

const STEP = { duration: 50 };

/** How many digits have been typed, never which. A new error shakes the row. */
export function PinDots({ count, error }: { count: number; error: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const offset = useSharedValue(0);

  useEffect(() => {
    if (!error) return;
    hapticFeedback.warning();
    offset.set(
      withSequence(withTiming(10, STEP), withTiming(-10, STEP), withTiming(6, STEP), withTiming(0, STEP)),
    );
  }, [error, offset]);

  const shaking = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  return (
    <Animated.View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('projectLock.pinProgress', { count, total: PIN_LENGTH })}
      style={[styles.row, shaking]}
    >
      {Array.from({ length: PIN_LENGTH }, (_, place) => (
        <View
          key={String(place)}
          style={[
            styles.dot,
            { borderColor: error ? colors.danger : colors.primary },
            place < count && { backgroundColor: colors.primary },
          ]}
        />
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 18, marginTop: spacing.lg },
  dot: { width: 14, height: 14, borderRadius: 7, borderWidth: 1.5 },
});
