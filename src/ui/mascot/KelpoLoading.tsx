/*
 * Derives the hop, the squash near the ground and the shadow from one scene clock, so that they
 * stay in step. Blinking runs on its own value, `openness`, and is started only while motion isn't
 * reduced.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { cancelAnimation, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Ellipse } from 'react-native-svg';
import { KelpoFigure, kelpoHeight } from './KelpoFigure';
import { SceneBox } from './SceneBox';
import { KELPO_INK } from './shape';
import { blinking, useBlink } from './useBlink';
import { useReducedMotion } from './useReducedMotion';
import { useSceneClock } from './useSceneClock';

const SIZE = 52;
const FIGURE_HEIGHT = kelpoHeight(SIZE);
const LOAD_HOP = 16;
/**
 * 61.75 + 16 + 10 = 87.75, so at the top of a hop the figure's box is still 4 below the upper
 * edge.
 */
const HEIGHT = FIGURE_HEIGHT + LOAD_HOP + 10;
const GROUND = HEIGHT - 6;
const LEFT = 22;

/** The mascot hopping on the spot, leaning by `tilt` degrees at the top of each hop. */
export function KelpoLoading({ lineColor = KELPO_INK, tilt = 0 }: { lineColor?: string; tilt?: number }) {
  const reduced = useReducedMotion();
  const clock = useSceneClock(1300, 0, reduced);
  const { openness, blinkProps } = useBlink();

  useEffect(() => {
    if (reduced) return;
    // A blink cancelled half-way leaves the eyes partly shut, so the next one is given open eyes
    // to start from.
    openness.set(1);
    openness.set(blinking(2200));
    return () => cancelAnimation(openness);
  }, [openness, reduced]);

  const hopping = useAnimatedStyle(() => {
    const lift = Math.sin(Math.PI * clock.get());
    // Above a lift of 0.25 this is 0. On the ground it is 1, which makes the figure 6% wider and
    // 8% lower.
    const squash = Math.max(0, 1 - 4 * lift);
    return {
      transform: [
        { translateY: -LOAD_HOP * lift },
        { rotate: `${tilt * lift}deg` },
        { scaleX: 1 + 0.06 * squash },
        { scaleY: 1 - 0.08 * squash },
      ],
    };
  });
  // The same lift as in `hopping`: at the top the shadow has half its opacity and 65% of its
  // width.
  const shrinking = useAnimatedStyle(() => {
    const lift = Math.sin(Math.PI * clock.get());
    return { opacity: 1 - 0.5 * lift, transform: [{ scaleX: 1 - 0.35 * lift }] };
  });

  return (
    <SceneBox width={96} height={HEIGHT}>
      <Animated.View style={[styles.shadow, shrinking]}>
        <Svg width={SIZE} height={8}>
          <Ellipse cx={26} cy={4} rx={20} ry={3} fill={lineColor} opacity={0.14} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.mascot, hopping]}>
        <KelpoFigure size={SIZE} blinkProps={blinkProps} />
      </Animated.View>
    </SceneBox>
  );
}

/**
 * Shadow and figure both hang from `GROUND`. The origin in the middle of the figure's lower edge
 * keeps that edge on the ground during a squash.
 */
const styles = StyleSheet.create({
  shadow: { position: 'absolute', left: LEFT, top: GROUND - 4 },
  mascot: {
    position: 'absolute',
    left: LEFT,
    top: GROUND - FIGURE_HEIGHT,
    transformOrigin: [SIZE / 2, FIGURE_HEIGHT, 0],
  },
});
