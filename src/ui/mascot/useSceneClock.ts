import { useEffect } from 'react';
import { cancelAnimation, Easing, type SharedValue, useSharedValue } from 'react-native-reanimated';
import { forever, moveTo } from './motion';

export type SceneClock = SharedValue<number>;

/** A value that runs from 0 to 1 once per period; it rests at `still` until motion is allowed. */
export function useSceneClock(period: number, still: number, reduced: boolean): SceneClock {
  const clock = useSharedValue(still);
  useEffect(() => {
    if (reduced) return;
    clock.set(0);
    clock.set(forever(moveTo(1, period, Easing.linear)));
    return () => cancelAnimation(clock);
  }, [clock, period, reduced]);
  return clock;
}
