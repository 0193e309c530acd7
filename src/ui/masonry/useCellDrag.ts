import { useEffect } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import type { DragValues } from './drag-values';

const LONG_PRESS_MS = 200;
const LIFT_MS = 120;

type Place = {
  x: SharedValue<number>;
  y: SharedValue<number>;
  cellHeight: SharedValue<number>;
  width: number;
};
type Handlers = { enabled: boolean; onStart: (key: string) => void; onEnd: (travel: number) => void };

/** A long press picks a card up. It then follows the finger without waiting for the JavaScript thread. */
export function useCellDrag(
  itemKey: string,
  { x, y, cellHeight, width }: Place,
  drag: DragValues,
  { enabled, onStart, onEnd }: Handlers,
) {
  const { isTaken, centerX, centerY, pointerY, way, startScroll, scrollShift, scrollOffset } = drag;
  const dragX = useSharedValue(0);
  const dragY = useSharedValue(0);
  const moving = useSharedValue(false);
  const lift = useSharedValue(0);

  // A card that is removed during its drag never reports the end: let others be picked up again.
  useEffect(
    () => () =>
      scheduleOnUI(() => {
        'worklet';
        if (moving.get()) isTaken.set(false);
      }),
    [moving, isTaken],
  );

  const follow = (fingerY: number) => {
    'worklet';
    pointerY.set(fingerY);
    way.set(dragY.get());
    centerX.set(x.get() + dragX.get() + width / 2);
    centerY.set(y.get() + dragY.get() + cellHeight.get() / 2);
  };

  const gesture = usePanGesture({
    enabled,
    activateAfterLongPress: LONG_PRESS_MS,
    onActivate: ({ absoluteY }) => {
      'worklet';
      if (isTaken.get()) return;
      isTaken.set(true);
      moving.set(true);
      startScroll.set(scrollOffset.get());
      scrollShift.set(0);
      follow(absoluteY);
      lift.set(withTiming(1, { duration: LIFT_MS }));
      scheduleOnRN(onStart, itemKey);
    },
    onUpdate: ({ translationX, translationY, absoluteY }) => {
      'worklet';
      if (!moving.get()) return;
      dragX.set(translationX);
      dragY.set(translationY);
      follow(absoluteY);
    },
    onFinalize: () => {
      'worklet';
      if (!moving.get()) return;
      const travel = Math.hypot(dragX.get(), dragY.get());
      moving.set(false);
      isTaken.set(false);
      // The card stays where it was let go, until `MasonryCell` moves it to its position in the grid.
      x.set(x.get() + dragX.get());
      y.set(y.get() + dragY.get() + scrollShift.get());
      dragX.set(0);
      dragY.set(0);
      scrollShift.set(0);
      lift.set(withTiming(0, { duration: LIFT_MS }));
      scheduleOnRN(onEnd, travel);
    },
  });
  return { gesture, dragX, dragY, moving, lift };
}
