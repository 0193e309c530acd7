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

// The library reads the setting for reduced motion only once, when the app starts, and would then hold the
// mascot still until the next start. `KelpoLoading` and its like follow the setting by `useReducedMotion`.
const reduceMotion = ReduceMotion.Never;

export const moveTo = (
  value: number,
  duration: number,
  easing: EasingFunction = Easing.inOut(Easing.quad),
): number => withTiming(value, { duration, easing, reduceMotion });

export const inTurn = (...steps: number[]): number =>
  withSequence<AnimatableValue>(reduceMotion, ...steps) as number;

export const afterDelay = (ms: number, step: number): number => withDelay(ms, step, reduceMotion);

/** Repeats without end, each time from the starting value. */
export const forever = (step: number): number => withRepeat(step, -1, false, undefined, reduceMotion);

/** There and back again without end. */
export const backAndForth = (step: number): number => withRepeat(step, -1, true, undefined, reduceMotion);
