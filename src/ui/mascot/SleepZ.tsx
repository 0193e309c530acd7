/*
 * Computes a letter's whole path from the shared clock, with no animation of its own.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { fonts } from '../theme';
import type { SceneClock } from './useSceneClock';

type Props = { clock: SceneClock; offset: number; size: number; left: number; top: number; color: string };

/** A "Z" that rises from a sleeper, fades and starts again. */
export function SleepZ({ clock, offset, size, left, top, color }: Props) {
  const rising = useAnimatedStyle(() => {
    // The letter is transparent at 0 and 1, which hides its return to the start. With offset 1/3
    // and clock 0.5 this is 0.83: opacity 0.375, 5 to the right and 10 up.
    const p = (clock.get() + offset) % 1;
    return {
      opacity: 0.75 * Math.sin(p * Math.PI),
      transform: [{ translateX: 6 * p }, { translateY: -12 * p }, { rotate: `${-10 + 20 * p}deg` }],
    };
  });
  return (
    <Animated.Text
      allowFontScaling={false}
      style={[
        {
          position: 'absolute',
          left,
          top,
          fontFamily: fonts.extrabold,
          fontSize: size,
          lineHeight: size + 2,
          color,
        },
        rising,
      ]}
    >
      Z
    </Animated.Text>
  );
}
