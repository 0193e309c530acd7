import { usePanGesture } from 'react-native-gesture-handler';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { type CornerName, dragCorner, type Edges, type ImageFrame, moveBox } from './crop-geometry';

/** Drags one corner; it follows the finger from the first movement on. */
export function useCornerDrag(corner: CornerName, frame: ImageFrame, crop: SharedValue<Edges>) {
  const start = useSharedValue<Edges>(frame);
  return usePanGesture({
    minDistance: 0,
    onBegin: () => {
      'worklet';
      start.set(crop.get());
    },
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      crop.set(dragCorner(corner, crop.get(), start.get(), frame, translationX, translationY));
    },
  });
}

export function useBoxMove(frame: ImageFrame, crop: SharedValue<Edges>) {
  const start = useSharedValue<Edges>(frame);
  return usePanGesture({
    onBegin: () => {
      'worklet';
      start.set(crop.get());
    },
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      crop.set(moveBox(start.get(), frame, translationX, translationY));
    },
  });
}
