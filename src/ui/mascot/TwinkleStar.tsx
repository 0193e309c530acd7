/*
 * Derives a star's opacity and size from the shared clock, with no animation of its own.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg from 'react-native-svg';
import { KELPO_SPARKLE } from './prop-data';
import { Shapes } from './Shapes';
import type { SceneClock } from './useSceneClock';

export type Star = { x: number; y: number; r: number; offset: number };

/** A star around (x, y) that glows once per period of the clock. */
export function TwinkleStar({ clock, x, y, r, offset }: Star & { clock: SceneClock }) {
  const glowing = useAnimatedStyle(() => {
    // The absolute sine repeats with every whole step, so the offset needs no remainder. At clock
    // 0.5, offset 0 gives full glow and offset 0.5 the faintest, at opacity 0.25 and scale 0.7.
    const glow = Math.abs(Math.sin((clock.get() + offset) * Math.PI));
    return { opacity: 0.25 + 0.75 * glow, transform: [{ scale: 0.7 + 0.3 * glow }] };
  });
  return (
    <Animated.View style={[{ position: 'absolute', left: x - r, top: y - r }, glowing]}>
      <Svg width={2 * r} height={2 * r} viewBox={KELPO_SPARKLE.viewBox}>
        <Shapes shapes={KELPO_SPARKLE.shapes} />
      </Svg>
    </Animated.View>
  );
}
