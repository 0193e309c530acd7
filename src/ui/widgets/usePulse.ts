import { useEffect } from 'react';
import {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

/** The pulsing opacity of a placeholder for content that isn't there yet. */
export function usePulse(from = 0.42, to = 0.9) {
  const opacity = useSharedValue(from);
  useEffect(() => {
    opacity.set(withRepeat(withTiming(to, { duration: 720 }), -1, true));
    return () => cancelAnimation(opacity);
  }, [opacity, to]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
