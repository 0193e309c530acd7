import { useAnimatedProps, useSharedValue } from 'react-native-reanimated';
import { KELPO_EYE_RADIUS } from './figure-data';
import { afterDelay, forever, inTurn, moveTo } from './motion';

export type BlinkProps = ReturnType<typeof useBlink>['blinkProps'];

/** Gives the props of a pair of eyes. To make them blink, animate `openness` with `blinking`. */
export function useBlink() {
  const openness = useSharedValue(1);
  const blinkProps = useAnimatedProps(() => ({ ry: KELPO_EYE_RADIUS * openness.get() }));
  return { openness, blinkProps };
}

export const blinking = (pause: number): number =>
  forever(inTurn(afterDelay(pause, moveTo(0.1, 90)), moveTo(1, 90)));
