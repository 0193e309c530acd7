import { GestureStateManager, useManualGesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

type Handlers = {
  /** The finger's way since the row was taken up, and its height on the screen. */
  onMove: (way: number, finger: number) => void;
  onEnd: () => void;
};

/**
 * Follows the finger that already lies on the list, once a row's long press has armed it. The lifted row
 * moves on the animation thread and never waits for the app.
 */
export function useFingerDrag({ onMove, onEnd }: Handlers) {
  const armed = useSharedValue(false);
  const start = useSharedValue(0);
  const way = useSharedValue(0);
  const scrolled = useSharedValue(0);

  const finish = () => {
    'worklet';
    if (!armed.get()) return;
    armed.set(false);
    scheduleOnRN(onEnd);
  };

  const gesture = useManualGesture({
    onTouchesDown: ({ allTouches }) => {
      'worklet';
      if (!armed.get()) start.set(allTouches[0]?.absoluteY ?? 0);
    },
    onTouchesMove: ({ allTouches, handlerTag }) => {
      'worklet';
      if (!armed.get()) return;
      GestureStateManager.activate(handlerTag);
      const finger = allTouches[0]?.absoluteY ?? 0;
      way.set(finger - start.get());
      scheduleOnRN(onMove, way.get(), finger);
    },
    onTouchesUp: finish,
    onTouchesCancel: finish,
  });

  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: way.get() + scrolled.get() }] }));

  return {
    gesture,
    lifted,
    arm() {
      way.set(0);
      scrolled.set(0);
      armed.set(true);
    },
    /** The list has moved by so much under the lifted row. */
    followScroll: (by: number) => scrolled.set(by),
  };
}
