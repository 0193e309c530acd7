/*
 * Moves one paper along a path computed from a single progress value, 0 at rest and 1 once it has
 * faded out.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { afterDelay, moveTo } from './motion';

const PAPER_TRAVEL = 40;

/** One of the eight confetti papers; it flies at every change of `burst` to another value than 0. */
export function Paper({ index, burst, color }: { index: number; burst: number; color: string }) {
  const progress = useSharedValue(0);
  // The papers fly 45 degrees apart. As y grows downwards, index 2 goes straight down.
  const angle = (index / 8) * 2 * Math.PI;

  useEffect(() => {
    if (burst === 0) return;
    // Progress is still 1 after an earlier flight. Back at 0, the paper is hidden during its delay
    // and has a way to go.
    progress.set(0);
    progress.set(afterDelay(index * 25, moveTo(1, 900, Easing.out(Easing.quad))));
  }, [burst, index, progress]);

  const flight = useAnimatedStyle(() => {
    const p = progress.get();
    // At 0 the formula alone would show the resting paper. The squared term pulls it down like
    // gravity: index 0 ends 40 to the right and 20 lower.
    return {
      opacity: p > 0 ? 1 - p ** 3 : 0,
      transform: [
        { translateX: Math.cos(angle) * PAPER_TRAVEL * p },
        { translateY: Math.sin(angle) * PAPER_TRAVEL * p + 20 * p ** 2 },
        { rotate: `${300 * p}deg` },
      ],
    };
  });
  return <Animated.View style={[styles.paper, { backgroundColor: color }, flight]} />;
}

const styles = StyleSheet.create({
  paper: { position: 'absolute', width: 6, height: 8, borderRadius: 1.5 },
});
