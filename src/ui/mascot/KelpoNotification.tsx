/*
 * Shows the bell as a button and swings it through one shared angle, which an effect sets going on
 * mount and on a new count. The swing uses the helpers from `motion`, so it also plays under
 * reduced motion.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import Svg from 'react-native-svg';
import { KELPO_BELL } from './bell-data';
import { inTurn, moveTo } from './motion';
import { Shapes } from './Shapes';

/**
 * Both the button's side and the drawing's view box, so another value would also change the scale
 * of the icon.
 */
export const BELL_SIZE = 38;

/** The bell beside the mascot. It rings when it appears and whenever the count changes. */
export function KelpoNotification({ count, onPress }: { count: number; onPress?: () => void }) {
  const angle = useSharedValue(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new count is what rings the bell
  useEffect(() => {
    // Ever smaller swings that end upright after 510 ms. A new count during a swing starts from
    // the current angle.
    angle.set(inTurn(moveTo(-13, 90), moveTo(11, 110), moveTo(-8, 100), moveTo(6, 90), moveTo(0, 120)));
  }, [count, angle]);

  const ringing = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return (
    <Pressable
      style={styles.box}
      hitSlop={5}
      accessibilityRole="button"
      accessibilityLabel={`Bildirimler, ${count}`}
      onPress={onPress}
    >
      <Animated.View style={[styles.bell, ringing]}>
        <KelpoBellIcon />
      </Animated.View>
    </Pressable>
  );
}

export const KelpoBellIcon = () => (
  <Svg width={18} height={18} viewBox={`0 0 ${BELL_SIZE} ${BELL_SIZE}`}>
    <Shapes shapes={KELPO_BELL} />
  </Svg>
);

/**
 * The icon takes only 18 of the 38 points, at the right. Its pivot lies 5 above it, so it swings
 * as if hung up.
 */
const styles = StyleSheet.create({
  box: { width: BELL_SIZE, height: BELL_SIZE },
  bell: {
    width: BELL_SIZE,
    height: BELL_SIZE,
    alignItems: 'flex-end',
    paddingRight: 4,
    justifyContent: 'center',
    transformOrigin: [18, 5, 0],
  },
});
