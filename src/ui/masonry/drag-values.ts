import type { ScrollViewInstance } from 'react-native';
import {
  type AnimatedRef,
  measure,
  type SharedValue,
  scrollTo,
  useFrameCallback,
  useScrollOffset,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { HOLD_DISTANCE } from './drop-place';

export type ScrollRef = AnimatedRef<ScrollViewInstance>;

/** What the dragged card and the scrolling list share on the animation thread. */
export type DragValues = {
  /** True during a drag: other fingers can't pick up a second card. */
  isTaken: SharedValue<boolean>;
  /** The dragged card's centre in the grid, without what was scrolled since the drag began. */
  centerX: SharedValue<number>;
  centerY: SharedValue<number>;
  /** The finger's position on the screen. */
  pointerY: SharedValue<number>;
  /** How far down the finger has moved since it picked the card up. */
  way: SharedValue<number>;
  startScroll: SharedValue<number>;
  scrollShift: SharedValue<number>;
  scrollOffset: SharedValue<number>;
};

export function useDragValues(scrollRef: ScrollRef): DragValues {
  return {
    isTaken: useSharedValue(false),
    centerX: useSharedValue(0),
    centerY: useSharedValue(0),
    pointerY: useSharedValue(0),
    way: useSharedValue(0),
    startScroll: useSharedValue(0),
    scrollShift: useSharedValue(0),
    scrollOffset: useScrollOffset(scrollRef),
  };
}

const AUTO_SCROLL_EDGE = 90;
const AUTO_SCROLL_STEP = 7;

/** The finger must have moved towards the edge: a card that is picked up there may only be held, or carried away. */
function autoScrollStep(pointerY: number, way: number, top: number, height: number): number {
  'worklet';
  if (way <= -HOLD_DISTANCE && pointerY < top + AUTO_SCROLL_EDGE) return -AUTO_SCROLL_STEP;
  return way >= HOLD_DISTANCE && pointerY > top + height - AUTO_SCROLL_EDGE ? AUTO_SCROLL_STEP : 0;
}

/** In each frame of a drag: scrolls near the edges, and reports where the card's centre is. */
export function useDragFrames(
  scrollRef: ScrollRef,
  values: DragValues,
  hover: (x: number, y: number) => void,
) {
  const { centerX, centerY, pointerY, way, startScroll, scrollShift, scrollOffset } = values;
  return useFrameCallback(() => {
    'worklet';
    const box = measure(scrollRef);
    if (!box) return;
    const step = autoScrollStep(pointerY.get(), way.get(), box.pageY, box.height);
    if (step !== 0) scrollTo(scrollRef, 0, Math.max(0, scrollOffset.get() + step), false);
    scrollShift.set(scrollOffset.get() - startScroll.get());
    scheduleOnRN(hover, centerX.get(), centerY.get() + scrollShift.get());
  }, false);
}
