import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { clearOpenSwipeRow, rowTouched, type SwipeRowHandle, setOpenSwipeRow } from '../open-swipe-row';
import { useSidebar } from '../sidebar';
import { hapticFeedback } from '../widgets';
import type { SwipeAction } from './SwipeActionsPanel';

/** Coordinates a row with the other rows and with the sidebar. */
export function useSwipeRow(rightSwipeEnabled: boolean) {
  const { openSidebar, setSidebarSwipeEnabled } = useSidebar();
  const container = useRef<SwipeableMethods>(null);
  const [row] = useState((): SwipeRowHandle => ({ close: () => container.current?.close() }));

  const closed = () => {
    setSidebarSwipeEnabled(true);
    clearOpenSwipeRow(row);
  };
  const leave = useEffectEvent(closed);
  useEffect(() => () => leave(), []);

  const sidebarSwipe = (isOn: boolean) => () => {
    if (rightSwipeEnabled) setSidebarSwipeEnabled(isOn);
  };

  return {
    container,
    touches: {
      onTouchStart: () => {
        rowTouched(row);
        sidebarSwipe(false)();
      },
      onTouchEnd: sidebarSwipe(true),
      onTouchCancel: sidebarSwipe(true),
    },
    opened: (direction: 'left' | 'right') => {
      setSidebarSwipeEnabled(true);
      setOpenSwipeRow(row);
      if (direction === 'right') {
        row.close();
        openSidebar();
      }
    },
    closed,
    press: (action: SwipeAction) => {
      hapticFeedback.warning();
      row.close();
      action.onPress?.();
    },
  };
}
