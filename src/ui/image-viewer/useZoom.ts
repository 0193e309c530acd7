import type { LayoutChangeEvent } from 'react-native';
import {
  useExclusiveGestures,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { keepInside, type Zoom, zoomAt } from './zoom';

const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };
const CLOSER = 2.5;

/** Two fingers or two taps zoom, one finger moves the zoomed image, and a single tap runs `onTap`. */
export function useZoom(onTap: () => void) {
  const size = useSharedValue({ width: 0, height: 0 });
  const zoom = useSharedValue(WHOLE);
  const start = useSharedValue(WHOLE);
  const remember = () => {
    'worklet';
    start.set(zoom.get());
  };
  const fromMiddle = (x: number, y: number) => {
    'worklet';
    const { width, height } = size.get();
    return { x: x - width / 2, y: y - height / 2 };
  };

  // Two fingers that move apart evenly look like a tap: the point between them rests. Two short drags look like two.
  const hasMoved = useSharedValue(false);
  const move = () => {
    'worklet';
    hasMoved.set(true);
  };
  const pinch = usePinchGesture({
    onBegin: remember,
    onActivate: move,
    onUpdate: ({ scale, focalX, focalY, numberOfPointers }) => {
      'worklet';
      // The fingers never leave together. On Android the pinch goes on with the last one, and centres on it.
      if (numberOfPointers < 2) return;
      zoom.set(keepInside(zoomAt(start.get(), scale, fromMiddle(focalX, focalY)), size.get()));
    },
    onDeactivate: remember,
  });
  const pan = usePanGesture({
    maxPointers: 1,
    onBegin: remember,
    onActivate: move,
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      const { scale, x, y } = start.get();
      zoom.set(keepInside({ scale, x: x + translationX, y: y + translationY }, size.get()));
    },
  });
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDelay: 250,
    // Also between the two taps.
    maxDistance: 40,
    onBegin: () => {
      'worklet';
      hasMoved.set(false);
    },
    onActivate: ({ x, y }) => {
      'worklet';
      if (hasMoved.get()) return;
      const closer = keepInside(zoomAt(WHOLE, CLOSER, fromMiddle(x, y)), size.get());
      zoom.set(withTiming(zoom.get().scale > 1 ? WHOLE : closer));
    },
  });
  const tap = useTapGesture({
    maxDistance: 10,
    onActivate: () => {
      'worklet';
      if (!hasMoved.get()) scheduleOnRN(onTap);
    },
  });

  const style = useAnimatedStyle(() => {
    const { scale, x, y } = zoom.get();
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] };
  });

  return {
    gesture: useSimultaneousGestures(pinch, pan, useExclusiveGestures(doubleTap, tap)),
    style,
    onLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      size.set({ width: layout.width, height: layout.height }),
  };
}
