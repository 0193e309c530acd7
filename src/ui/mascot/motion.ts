import {
  type AnimatableValue,
  Easing,
  type EasingFunction,
  ReduceMotion,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

// The mascot's callers decide whether it may move: the library's own look at the setting, taken once
// when the app starts, would freeze it for the rest of the run.
const reduceMotion = ReduceMotion.Never;

export const moveTo = (
  value: number,
  duration: number,
  easing: EasingFunction = Easing.inOut(Easing.quad),
): number => withTiming(value, { duration, easing, reduceMotion });

export const inTurn = (...steps: number[]): number =>
  withSequence<AnimatableValue>(reduceMotion, ...steps) as number;

export const afterDelay = (ms: number, step: number): number => withDelay(ms, step, reduceMotion);

/** Again and again from the value where it began. */
export const forever = (step: number): number => withRepeat(step, -1, false, undefined, reduceMotion);

/** There and back again without end. */
export const backAndForth = (step: number): number => withRepeat(step, -1, true, undefined, reduceMotion);
