import type { LayoutChangeEvent } from 'react-native';
import {
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { keepInside, type Zoom, zoomAt } from './zoom';

const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };

/** Two fingers zoom, one moves the zoomed image, and a tap runs `onTap`. */
export function useZoom(onTap: () => void) {
  const size = useSharedValue({ width: 0, height: 0 });
  const zoom = useSharedValue(WHOLE);
  const start = useSharedValue(WHOLE);
  const remember = () => {
    'worklet';
    start.set(zoom.get());
  };

  // Two fingers that move apart evenly look like a tap: the point between them rests.
  const wasPinched = useSharedValue(false);
  const pinch = usePinchGesture({
    onBegin: remember,
    onActivate: () => {
      'worklet';
      wasPinched.set(true);
    },
    onUpdate: ({ scale, focalX, focalY, numberOfPointers }) => {
      'worklet';
      // The fingers never leave together. On Android the pinch goes on with the last one, and centres on it.
      if (numberOfPointers < 2) return;
      const { width, height } = size.get();
      const focus = { x: focalX - width / 2, y: focalY - height / 2 };
      zoom.set(keepInside(zoomAt(start.get(), scale, focus), size.get()));
    },
    onDeactivate: remember,
  });
  const pan = usePanGesture({
    maxPointers: 1,
    onBegin: remember,
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      const { scale, x, y } = start.get();
      zoom.set(keepInside({ scale, x: x + translationX, y: y + translationY }, size.get()));
    },
  });
  const tap = useTapGesture({
    maxDistance: 10,
    onBegin: () => {
      'worklet';
      wasPinched.set(false);
    },
    onActivate: () => {
      'worklet';
      if (!wasPinched.get()) scheduleOnRN(onTap);
    },
  });

  const style = useAnimatedStyle(() => {
    const { scale, x, y } = zoom.get();
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] };
  });

  return {
    gesture: useSimultaneousGestures(pinch, pan, tap),
    style,
    onLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      size.set({ width: layout.width, height: layout.height }),
  };
}
