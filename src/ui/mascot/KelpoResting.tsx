/*
 * Composes a still life in layers, each moved by its own sine of one shared clock. Whole turns of
 * the sine make each movement end where it began, so the clock can start over without a jump. The
 * layers fill the scene, which lets shapes and pivots use the same coordinates.
 */
import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Ellipse, G, Rect } from 'react-native-svg';
import { KelpoFigure, kelpoHeight } from './KelpoFigure';
import { KELPO_CAT, KELPO_LEAVES, KELPO_MOON, kelpoPot } from './prop-data';
import { SceneBox } from './SceneBox';
import { Shapes } from './Shapes';
import { SleepZ } from './SleepZ';
import { type Star, TwinkleStar } from './TwinkleStar';
import { useReducedMotion } from './useReducedMotion';
import { type SceneClock, useSceneClock } from './useSceneClock';

const WIDTH = 150;
const HEIGHT = 92;
const GROUND = 86;
const FIGURE_SIZE = 46;
const FIGURE_HEIGHT = kelpoHeight(FIGURE_SIZE);

/**
 * `x` also serves as the React key, so two stars can't share it. The offsets make them glow at
 * different times.
 */
const STARS: Star[] = [
  { x: 112, y: 15, r: 3.2, offset: 0 },
  { x: 117, y: 30, r: 2.2, offset: 0.45 },
  { x: 101, y: 31, r: 1.8, offset: 0.75 },
];

/**
 * The offsets are thirds of a period, so the letters follow each other evenly, each larger and
 * further up to the right. `size` is also the key and must differ.
 */
const SLEEP_ZS = [
  { size: 8, left: 118, top: 55, offset: 0 },
  { size: 10, left: 125, top: 46, offset: 1 / 3 },
  { size: 12, left: 132, top: 37, offset: 2 / 3 },
];

/** The mascot with its coffee, between a plant and a sleeping cat. */
export function KelpoResting({ paperColor, lineColor }: { paperColor: string; lineColor: string }) {
  const isReduced = useReducedMotion();
  // Beneath another page, nobody would see it move, and the phone would be busy with it.
  const isCovered = !useIsFocused();
  // One clock for all layers, so reduced motion or another page on top affects them together.
  const clock = useSceneClock(4200, 0.25, isReduced || isCovered);
  return (
    <SceneBox width={WIDTH} height={HEIGHT}>
      <Drawing>
        <Rect x={2} y={4} width={146} height={86} rx={14} fill={paperColor} />
        <Ellipse cx={75} cy={GROUND} rx={64} ry={3.5} fill={lineColor} opacity={0.12} />
      </Drawing>
      <Moon clock={clock} />
      {STARS.map((star) => (
        <TwinkleStar key={star.x} clock={clock} {...star} />
      ))}
      <Plant clock={clock} />
      <Drawing>
        <Shapes shapes={POT} />
      </Drawing>
      <Cat clock={clock} />
      <Mascot clock={clock} />
      {SLEEP_ZS.map((z) => (
        <SleepZ key={z.size} clock={clock} color={lineColor} {...z} />
      ))}
    </SceneBox>
  );
}

/**
 * (28, 61) is also the pivot of `Plant` and the point its leaves are placed on. Move all three
 * together.
 */
const POT = kelpoPot(28, 61, GROUND);

/**
 * One unit is one point here, and each drawing covers the whole scene, so coordinates mean the
 * same in each layer.
 */
const Drawing = ({ children }: { children: ReactNode }) => (
  <Svg style={StyleSheet.absoluteFill} width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
    {children}
  </Svg>
);

function Moon({ clock }: { clock: SceneClock }) {
  // At clock 0.25 the moon is 1.5 lower and turned by 4 degrees, at 0.75 the reverse.
  const drifting = useAnimatedStyle(() => {
    const wave = Math.sin(2 * Math.PI * clock.get());
    return { transform: [{ translateY: 1.5 * wave }, { rotate: `${4 * wave}deg` }] };
  });
  return (
    <Animated.View style={[styles.layer, { transformOrigin: [134, 20, 0] }, drifting]}>
      <Drawing>
        <Shapes shapes={[KELPO_MOON]} />
      </Drawing>
    </Animated.View>
  );
}

function Plant({ clock }: { clock: SceneClock }) {
  // The added 1 shifts the phase, so the leaves reach their furthest point at about clock 0.09,
  // before the moon and the mascot do at 0.25.
  const swaying = useAnimatedStyle(() => ({
    transform: [{ rotate: `${1.8 * Math.sin(2 * Math.PI * clock.get() + 1)}deg` }],
  }));
  return (
    <Animated.View style={[styles.layer, { transformOrigin: [28, 61, 0] }, swaying]}>
      <Drawing>
        {/* The leaves grow from (42, 64) in their own units. Here that point is on the pot's rim. */}
        <G x={28 - 42 * 0.7} y={61 - 64 * 0.7} scale={0.7}>
          <Shapes shapes={KELPO_LEAVES} />
        </G>
      </Drawing>
    </Animated.View>
  );
}

function Cat({ clock }: { clock: SceneClock }) {
  // Stretches by at most 3% from the ground up, since the pivot is at `GROUND`. The added 2 keeps
  // the breath out of step with the plant.
  const breathing = useAnimatedStyle(() => ({
    transform: [{ scaleY: 1 + 0.03 * Math.sin(2 * Math.PI * clock.get() + 2) }],
  }));
  // A point (88, 92) in the cat's units lands on the pivot: 64 + 88 * 0.56 = 113.28 and 34.48 + 92
  // * 0.56 = 86.
  return (
    <Animated.View style={[styles.layer, { transformOrigin: [113.28, GROUND, 0] }, breathing]}>
      <Drawing>
        <G x={64} y={34.48} scale={0.56}>
          <Shapes shapes={KELPO_CAT} />
        </G>
      </Drawing>
    </Animated.View>
  );
}

function Mascot({ clock }: { clock: SceneClock }) {
  // The height runs from -3 to 0, so the figure rises from the ground but never sinks into it.
  const rocking = useAnimatedStyle(() => {
    const wave = Math.sin(2 * Math.PI * clock.get());
    return { transform: [{ translateY: -1.5 - 1.5 * wave }, { rotate: `${1.2 * wave}deg` }] };
  });
  // The morning moment is what brings the coffee. Without `blinkProps` the eyes stay open.
  return (
    <Animated.View style={[styles.mascot, rocking]}>
      <KelpoFigure size={FIGURE_SIZE} moment="morning" />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill },
  mascot: {
    position: 'absolute',
    left: 45,
    top: GROUND - FIGURE_HEIGHT,
    transformOrigin: [FIGURE_SIZE / 2, FIGURE_HEIGHT, 0],
  },
});
