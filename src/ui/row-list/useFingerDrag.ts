import { GestureStateManager, type TouchData, useManualGesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';

type Handlers = {
  /** How far the finger has moved since it came down, and its y position on the screen. */
  onMove: (way: number, finger: number) => void;
  onEnd: () => void;
};

/**
 * Follows the finger that is already on the list, once a row's long press has called `arm`. The dragged row
 * moves on the animation thread, without waiting for the JavaScript thread.
 */
export function useFingerDrag({ onMove, onEnd }: Handlers) {
  const armed = useSharedValue(false);
  /** The first finger on the list, while it is down. Others neither move the row nor put it down. */
  const finger = useSharedValue<number | null>(null);
  const start = useSharedValue(0);
  const way = useSharedValue(0);
  const scrolled = useSharedValue(0);

  const itsTouch = (touches: TouchData[]) => {
    'worklet';
    return touches.find(({ id }) => id === finger.get());
  };
  const finish = () => {
    'worklet';
    finger.set(null);
    if (!armed.get()) return;
    armed.set(false);
    scheduleOnRN(onEnd);
  };

  const gesture = useManualGesture({
    onTouchesDown: ({ allTouches: [first, second] }) => {
      'worklet';
      if (!first || second) return;
      finger.set(first.id);
      start.set(first.absoluteY);
    },
    onTouchesMove: ({ allTouches, handlerTag }) => {
      'worklet';
      const touch = itsTouch(allTouches);
      if (!armed.get() || !touch) return;
      GestureStateManager.activate(handlerTag);
      way.set(touch.absoluteY - start.get());
      scheduleOnRN(onMove, way.get(), touch.absoluteY);
    },
    onTouchesUp: ({ changedTouches, handlerTag }) => {
      'worklet';
      if (!itsTouch(changedTouches)) return;
      finish();
      // It doesn't end by itself. While it is active, a phone gives lists and text fields no touches.
      GestureStateManager.deactivate(handlerTag);
    },
    onTouchesCancel: finish,
  });

  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: way.get() + scrolled.get() }] }));
  const rested = useAnimatedStyle(() => ({ transform: [{ translateY: 0 }] }));

  return {
    gesture,
    lifted,
    rested,
    arm() {
      way.set(0);
      scrolled.set(0);
      armed.set(true);
      // The finger may have gone up while the long press was on its way to the JavaScript thread.
      scheduleOnUI(() => {
        'worklet';
        if (finger.get() === null) finish();
      });
    },
    /** Takes how far the list has scrolled under the dragged row since the drag began. */
    followScroll: (by: number) => scrolled.set(by),
  };
}
