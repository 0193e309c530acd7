/*
 * Shows a loader's icon in an endless movement that depends on the loader type. `LOADER_LOOKS`
 * names the movement: `archive` gets a document that drops into a box, the others a single glyph
 * on a tile. Both run on Reanimated shared values, so the movement needs no React state, and both
 * cancel their animations when they are removed.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Ionicons } from '@/ui/icons';
import { radius, useAppTheme } from '@/ui/theme';
import { LOADER_LOOKS, type LoaderType } from './loader-types';

type IconProps = { type: LoaderType; accent: string };

export function AnimatedIcon({ type, accent }: IconProps) {
  return (
    <View style={styles.area}>
      {LOADER_LOOKS[type].animation === 'archive' ? (
        <DroppingDocument accent={accent} />
      ) : (
        <MovingGlyph type={type} accent={accent} />
      )}
    </View>
  );
}

const forever = (animation: number) => withRepeat(animation, -1);

/**
 * The way back must end at the value the loop began with, or each round would start with a jump.
 * `thereAndBack(1.12, 1, 800)` grows from 1 to 1.12 and shrinks again in 1600 ms.
 */
const thereAndBack = (away: number, home: number, duration: number) =>
  forever(withSequence(withTiming(away, { duration }), withTiming(home, { duration })));

const LOOPS = {
  // A full turn ends where it began, so the return from 360 to 0 can't be seen. Linear easing
  // keeps the speed even across that point.
  spin: (turn: SharedValue<number>) =>
    turn.set(forever(withTiming(360, { duration: 1800, easing: Easing.linear }))),
  fade: (_turn: SharedValue<number>, scale: SharedValue<number>, opacity: SharedValue<number>) => {
    scale.set(thereAndBack(0.82, 1, 650));
    opacity.set(thereAndBack(0.45, 1, 650));
  },
  pulse: (_turn: SharedValue<number>, scale: SharedValue<number>) => scale.set(thereAndBack(1.12, 1, 800)),
  // Does nothing, as `AnimatedIcon` draws this type without `MovingGlyph`. The entry lets the
  // table be indexed by any animation name.
  archive: () => undefined,
};

function MovingGlyph({ type, accent }: IconProps) {
  const { colors } = useAppTheme();
  const { animation, icon } = LOADER_LOOKS[type];
  const turn = useSharedValue(0);
  const scale = useSharedValue(1);
  const opacity = useSharedValue(1);

  useEffect(() => {
    // The shared values outlive a change of animation. Without this reset, a spin stopped at 200
    // degrees would leave the next glyph tilted, and the loops would start from the wrong values.
    turn.set(0);
    scale.set(1);
    opacity.set(1);
    LOOPS[animation](turn, scale, opacity);
    return () => {
      for (const value of [turn, scale, opacity]) cancelAnimation(value);
    };
  }, [animation, turn, scale, opacity]);

  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ rotate: `${turn.get()}deg` }, { scale: scale.get() }],
  }));

  return (
    <View style={[styles.tile, { backgroundColor: colors.surfaceSoft }]}>
      <Animated.View style={motion}>
        <Ionicons name={icon} size={34} color={accent} />
      </Animated.View>
    </View>
  );
}

const DROP = { duration: 900, easing: Easing.inOut(Easing.cubic) };

function DroppingDocument({ accent }: { accent: string }) {
  const { colors } = useAppTheme();
  const drop = useSharedValue(0);

  useEffect(() => {
    // The document rests at the bottom for 250 ms and then jumps back to the top in no time. With
    // the 900 ms fall, one round takes 1150 ms.
    const hold = withDelay(250, withTiming(0, { duration: 0 }));
    drop.set(forever(withSequence(withTiming(1, DROP), hold)));
    return () => cancelAnimation(drop);
  }, [drop]);

  // The document stays opaque for the first three quarters of the fall and fades in the last: at
  // 0.9 the opacity is 0.4, at 1 it is 0. The jump back to the top thus happens unseen. Meanwhile
  // it moves from -12 to 8 and shrinks to 0.75.
  const motion = useAnimatedStyle(() => ({
    opacity: Math.min(1, (1 - drop.get()) * 4),
    transform: [{ translateY: -12 + 20 * drop.get() }, { scale: 1 - 0.25 * drop.get() }],
  }));

  return (
    <>
      <View style={[styles.box, { backgroundColor: colors.surfaceSoft }]}>
        <Ionicons name="archive-outline" size={37} color={accent} />
      </View>
      <Animated.View
        style={[styles.document, { backgroundColor: colors.card, borderColor: colors.borderSoft }, motion]}
      >
        <Ionicons name="document-text-outline" size={27} color={accent} />
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  area: { width: 100, height: 95, alignItems: 'center', justifyContent: 'center' },
  tile: { width: 72, height: 72, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  box: {
    position: 'absolute',
    bottom: 5,
    width: 70,
    height: 47,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  document: { position: 'absolute', top: 5, padding: 9, borderRadius: 10, borderWidth: 1 },
});
