import { useEffect } from 'react';
import { Dimensions, type ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

type Props = ViewProps & {
  /** Comes up from below the screen instead of fading in. */
  rises?: boolean;
  duration: number;
};

/**
 * Fades in or rises on mount. Made for whatever holds a field that takes the focus at once: the `entering` of
 * an animated view hides it at first, and a browser can't focus a hidden field.
 */
export function Appearing({ rises = false, duration, style, ...view }: Props) {
  const screen = Dimensions.get('screen').height;
  const progress = useSharedValue(0);
  useEffect(() => progress.set(withTiming(1, { duration })), [progress, duration]);
  const appearing = useAnimatedStyle(() =>
    rises ? { transform: [{ translateY: (1 - progress.get()) * screen }] } : { opacity: progress.get() },
  );
  return <Animated.View {...view} style={[style, appearing]} />;
}
