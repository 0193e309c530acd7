/*
 * One shared value swings between 0 and 1 for as long as the dot is mounted, and the animated
 * style turns it into opacity and height.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

const BEAT = { duration: 450 };

/** One of the dots that rise and fall as a wave, from left to right. */
export function PulseDot({ index, accent }: { index: number; accent: string }) {
  const rise = useSharedValue(0);

  useEffect(() => {
    // The delay stands outside the repeat, so it shifts the dot just once: index 2 starts 360 ms
    // late and keeps that lag through every beat of 900 ms.
    rise.set(withDelay(index * 180, withRepeat(withSequence(withTiming(1, BEAT), withTiming(0, BEAT)), -1)));
    return () => cancelAnimation(rise);
  }, [rise, index]);

  const motion = useAnimatedStyle(() => ({
    opacity: 0.3 + 0.7 * rise.get(),
    transform: [{ translateY: -4 * rise.get() }],
  }));

  return <Animated.View style={[styles.dot, { backgroundColor: accent }, motion]} />;
}

const styles = StyleSheet.create({ dot: { width: 5, height: 5, borderRadius: 3 } });
