import { useEffect, useRef } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useSidebar } from '@/ui/sidebar';
import { actionAt, clampTravel } from './swipe-travel';

const START_DISTANCE = 10;
const HINT = { travel: -72, delay: 1600, move: 500, hold: 480 };
const BACK = { damping: 18, stiffness: 240 };

/** Shown once in a run of the app. */
let wasHintShown = false;

type Options = { nudge: boolean; onComplete: () => void; onSnooze: (() => void) | null };

/** Lets a row follow the finger and spring back. Far enough to one side, it runs the action of that side. */
export function useTaskSwipe({ nudge, onComplete, onSnooze }: Options) {
  const canSnooze = onSnooze !== null;
  const offset = useSharedValue(0);
  const start = useSharedValue(0);
  const run = (action: 'complete' | 'snooze') => (action === 'complete' ? onComplete() : onSnooze?.());

  useEffect(() => {
    if (!nudge || wasHintShown) return;
    wasHintShown = true;
    const { travel, delay, move: duration, hold } = HINT;
    const back = withDelay(hold, withTiming(0, { duration }));
    offset.set(withDelay(delay, withSequence(withTiming(travel, { duration }), back)));
  }, [nudge, offset]);

  const gesture = usePanGesture({
    activeOffsetX: [-START_DISTANCE, START_DISTANCE],
    failOffsetY: [-START_DISTANCE, START_DISTANCE],
    onBegin: ({ absoluteX }) => {
      'worklet';
      start.set(absoluteX);
    },
    // The distance counts from where the finger came down, not from where the drag was recognised.
    onUpdate: ({ absoluteX }) => {
      'worklet';
      offset.set(clampTravel(absoluteX - start.get(), canSnooze));
    },
    onDeactivate: ({ canceled }) => {
      'worklet';
      const action = canceled ? null : actionAt(offset.get());
      if (action) scheduleOnRN(run, action);
    },
    onFinalize: () => {
      'worklet';
      offset.set(withSpring(0, BACK));
    },
  });

  return {
    gesture,
    touches: useSidebarRest(),
    moved: useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] })),
    uncoveredLeft: useAnimatedStyle(() => ({ opacity: offset.get() > 0 ? 1 : 0 })),
    uncoveredRight: useAnimatedStyle(() => ({ opacity: offset.get() < 0 ? 1 : 0 })),
  };
}

/** No sidebar swipe while a finger is on the row. If the row unmounts, the swipe is enabled again. */
function useSidebarRest() {
  const { setSidebarSwipeEnabled } = useSidebar();
  const isHeld = useRef(false);
  const hold = (held: boolean) => () => {
    isHeld.current = held;
    setSidebarSwipeEnabled(!held);
  };
  useEffect(
    () => () => {
      if (isHeld.current) setSidebarSwipeEnabled(true);
    },
    [setSidebarSwipeEnabled],
  );
  return { onTouchStart: hold(true), onTouchEnd: hold(false), onTouchCancel: hold(false) };
}
