import { useEffect, useRef, useState } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clearOpenSwipeRow, rowTouched, type SwipeRowHandle, setOpenSwipeRow } from '../open-swipe-row';
import type { SwipeAction } from '../swipe-row';
import { panelWidth } from '../swipe-row/SwipeActionsPanel';
import { hapticFeedback } from '../widgets';
import type { RowMoves } from './row-moves';

const START_DISTANCE = 8;
/** Farther than any finger goes: a swipe to the right doesn't begin. */
const NEVER = 10_000;
const FRICTION = 2;
const SETTLE_MS = 180;

/**
 * The swipes of all rows of a list. One gesture serves them all, since only one row is open at a time: a
 * gesture in each row would cost more to draw than everything that the row shows.
 */
export function useRowSwipe(moves: RowMoves) {
  /** The width of the panel that shows. */
  const width = useSharedValue(0);
  /** The width of the touched row's panel; 0 until that row is known, and for one without actions. */
  const touchedWidth = useSharedValue(0);
  const isTouchedOpen = useSharedValue(false);
  const x = useSharedValue(0);
  /** Where the row was when the swipe began; null before and after it. */
  const start = useSharedValue<number | null>(null);
  const [touched] = useState<{ key: string; actions: readonly SwipeAction[] }>({ key: '', actions: [] });
  const close = useRef(() => {});
  const [row] = useState((): SwipeRowHandle => ({ close: () => close.current() }));

  const settled = (isOpen: boolean) => {
    if (isOpen) {
      setOpenSwipeRow(row);
    } else {
      clearOpenSwipeRow(row);
      if (moves.getSwipe()) moves.end();
    }
  };
  const settle = (to: number) => {
    'worklet';
    x.set(
      withTiming(to, { duration: SETTLE_MS }, (isDone) => {
        'worklet';
        if (isDone && to === 0) scheduleOnRN(settled, false);
      }),
    );
    if (to < 0) scheduleOnRN(settled, true);
  };
  useEffect(() => {
    close.current = () => settle(0);
  });
  useEffect(() => () => clearOpenSwipeRow(row), [row]);

  const reveal = () => {
    if (!moves.getDrag()) moves.reveal(touched.key, touched.actions);
  };

  const gesture = usePanGesture({
    activeOffsetX: [-START_DISTANCE, NEVER],
    failOffsetY: [-START_DISTANCE, START_DISTANCE],
    onBegin: () => {
      'worklet';
      touchedWidth.set(0);
    },
    onUpdate: ({ translationX }) => {
      'worklet';
      let from = start.get();
      if (from === null) {
        if (touchedWidth.get() === 0) return;
        // The row that was open before may still be closing.
        from = isTouchedOpen.get() ? x.get() : 0;
        start.set(from);
        width.set(touchedWidth.get());
        scheduleOnRN(reveal);
      }
      x.set(Math.max(-width.get(), Math.min(0, from + translationX / FRICTION)));
    },
    onDeactivate: () => {
      'worklet';
      if (start.get() === null) return;
      start.set(null);
      settle(x.get() < -width.get() / 2 ? -width.get() : 0);
    },
  });

  const progress = useDerivedValue(() => (width.get() > 0 ? -x.get() / width.get() : 0));
  const swiped = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }] }));

  return {
    gesture,
    swiped,
    progress,
    close: row.close,
    /** A finger has come down on a row. */
    touch(key: string, actions: readonly SwipeAction[]) {
      const open = moves.getSwipe();
      const isOpen = open?.key === key;
      if (isOpen) rowTouched(row);
      else if (open) row.close();
      Object.assign(touched, { key, actions });
      isTouchedOpen.set(isOpen);
      touchedWidth.set(actions.length > 0 ? panelWidth(actions.length) : 0);
    },
    /** The finger drags a row: moving sideways swipes nothing. */
    giveWay: () => touchedWidth.set(0),
    press(action: SwipeAction) {
      hapticFeedback.warning();
      row.close();
      action.onPress?.();
    },
  };
}

export type RowSwipe = ReturnType<typeof useRowSwipe>;
