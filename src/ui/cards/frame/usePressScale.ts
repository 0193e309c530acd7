import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

const PRESSED_SCALE = 0.965;
// The library's default mass is heavier: a card would wobble for over a second.
const DOWN = { damping: 15, stiffness: 350, mass: 1 };
const UP = { damping: 14, stiffness: 300, mass: 1 };

/** Shrinks a pressed card a little, without rendering it again. */
export function usePressScale(enabled: boolean) {
  const scale = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const handlers = enabled && {
    onPressIn: () => scale.set(withSpring(PRESSED_SCALE, DOWN)),
    onPressOut: () => scale.set(withSpring(1, UP)),
  };
  return { style, handlers: handlers || {} };
}
