import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

const PRESSED_SCALE = 0.965;

/** Shrinks a pressed card a little, without drawing it anew. */
export function usePressScale(enabled: boolean) {
  const scale = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const handlers = enabled && {
    onPressIn: () => scale.set(withSpring(PRESSED_SCALE, { damping: 15, stiffness: 350 })),
    onPressOut: () => scale.set(withSpring(1, { damping: 14, stiffness: 300 })),
  };
  return { style, handlers: handlers || {} };
}
