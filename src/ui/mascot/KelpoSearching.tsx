/*
 * Drives two scenes from one clock: in `searching` the figure slides from side to side under a
 * question mark, in `ready` it hops among stars. `Seeker` and `Shadow` compute the same wave
 * separately, so a change to one movement needs its counterpart in the other. The blink comes from
 * the clock too, so the eyes stop whenever it does.
 */
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedProps, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Ellipse } from 'react-native-svg';
import { fonts } from '../theme';
import { KELPO_EYE_RADIUS, KELPO_VIEW_WIDTH } from './figure-data';
import { KelpoFigure, kelpoHeight } from './KelpoFigure';
import { KELPO_LENS } from './prop-data';
import { SceneBox } from './SceneBox';
import { Shapes } from './Shapes';
import { KELPO_INK } from './shape';
import { type Star, TwinkleStar } from './TwinkleStar';
import { useReducedMotion } from './useReducedMotion';
import { type SceneClock, useSceneClock } from './useSceneClock';

/**
 * At this size the figure is 66.5 high. The shadow's literal 28 is half of it.
 */
const SIZE = 56;
const HEIGHT = kelpoHeight(SIZE);
const LEFT = 34;
const GROUND = 94;

/**
 * `x` is the React key as well, so it must differ between stars.
 */
const STARS: Star[] = [
  { x: 104, y: 14, r: 4, offset: 0 },
  { x: 116, y: 32, r: 2.6, offset: 0.35 },
  { x: 26, y: 26, r: 3, offset: 0.65 },
];

type Props = { mode?: 'searching' | 'ready'; lineColor?: string };

/** The mascot with its magnifying glass: looking around, or hopping and ready to start. */
export function KelpoSearching({ mode = 'searching', lineColor = KELPO_INK }: Props) {
  const clock = useSceneClock(3600, 0.25, useReducedMotion());
  const ready = mode === 'ready';
  return (
    <SceneBox width={132} height={100}>
      <Shadow clock={clock} ready={ready} color={lineColor} />
      {ready ? (
        STARS.map((star) => <TwinkleStar key={star.x} clock={clock} {...star} />)
      ) : (
        <QuestionMark clock={clock} color={lineColor} />
      )}
      <Seeker clock={clock} ready={ready} />
    </SceneBox>
  );
}

function Shadow({ clock, ready, color }: { clock: SceneClock; ready: boolean; color: string }) {
  // The 9 must equal the one in `Seeker`, or the shadow slides away from the feet. During a hop it
  // narrows to 82% instead.
  const following = useAnimatedStyle(() => {
    const wave = Math.sin(2 * Math.PI * clock.get());
    return {
      transform: [{ translateX: ready ? 0 : 9 * wave }, { scaleX: ready ? 1 - 0.18 * Math.abs(wave) : 1 }],
    };
  });
  return (
    <Animated.View style={[styles.shadow, following]}>
      <Svg width={SIZE} height={8}>
        <Ellipse cx={28} cy={4} rx={24} ry={3} fill={color} opacity={0.12} />
      </Svg>
    </Animated.View>
  );
}

function QuestionMark({ clock, color }: { clock: SceneClock; color: string }) {
  const rising = useAnimatedStyle(() => {
    // Runs from 0 to 1, shifted by 0.15. The mark is invisible at both ends, which hides its jump
    // back down. At clock 0.35 it is half-way: fully opaque, 4 higher and tilted by 8 degrees.
    const p = (clock.get() + 0.15) % 1;
    return {
      opacity: Math.sin(p * Math.PI) ** 2,
      transform: [{ translateY: -8 * p }, { rotate: `${12 - 8 * p}deg` }],
    };
  });
  return (
    <Animated.Text allowFontScaling={false} style={[styles.question, { color }, rising]}>
      ?
    </Animated.Text>
  );
}

function Seeker({ clock, ready }: { clock: SceneClock; ready: boolean }) {
  // The absolute value turns one wave into two hops per period, both upwards. While searching, the
  // figure leans up to 5 degrees to the side it slides to.
  const moving = useAnimatedStyle(() => {
    const wave = Math.sin(2 * Math.PI * clock.get());
    return {
      transform: [
        { translateX: ready ? 0 : 9 * wave },
        { translateY: ready ? -6 * Math.abs(wave) : 0 },
        { rotate: `${(ready ? 2 : 5) * wave}deg` },
      ],
    };
  });
  // Twice as fast as the body. The lens swings between -34 and -22 degrees when ready, otherwise
  // by 10 to either side.
  const wiggling = useAnimatedStyle(() => {
    const wave = Math.sin(4 * Math.PI * clock.get());
    return { transform: [{ rotate: `${ready ? -28 + 6 * wave : -10 * wave}deg` }] };
  });
  // Doubling the clock gives two blinks per period, at 0.45 to 0.48 and 0.95 to 0.98. The eyes'
  // vertical radius then falls from 2.6 to 0.26.
  const blinkProps = useAnimatedProps(() => {
    const q = (2 * clock.get()) % 1;
    return { ry: KELPO_EYE_RADIUS * (q > 0.9 && q < 0.96 ? 0.1 : 1) };
  });
  // The lens is inside the moving view, so its own turn is added to the body's movement.
  return (
    <Animated.View style={[styles.mascot, moving]}>
      <KelpoFigure size={SIZE} blinkProps={blinkProps} />
      <Animated.View style={[styles.lens, wiggling]}>
        <Svg width={KELPO_LENS.size} height={KELPO_LENS.size}>
          <Shapes shapes={KELPO_LENS.shapes} />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
}

/**
 * These constants must stand before `styles`, which reads them as soon as the module loads.
 */
const { pivot, hand } = KELPO_LENS;
/**
 * Turns units of the figure's drawing into points: 56 / 64 = 0.875, so a hand at x 40 would be at
 * 35. The pivot isn't scaled because the lens is drawn at its own size.
 */
const scale = SIZE / KELPO_VIEW_WIDTH;

const styles = StyleSheet.create({
  shadow: { position: 'absolute', left: LEFT, top: 90 },
  question: {
    position: 'absolute',
    left: 82,
    top: GROUND - HEIGHT - 14,
    fontFamily: fonts.extrabold,
    fontSize: 20,
    lineHeight: 24,
  },
  mascot: { position: 'absolute', left: LEFT, top: GROUND - HEIGHT, transformOrigin: [SIZE / 2, HEIGHT, 0] },
  lens: {
    position: 'absolute',
    left: hand.x * scale - pivot.x,
    top: hand.y * scale - pivot.y,
    transformOrigin: [pivot.x, pivot.y, 0],
  },
});
