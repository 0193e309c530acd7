import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import ReanimatedSwipeable, { SwipeDirection } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { panelWidth, type SwipeAction, SwipeActionsPanel } from './SwipeActionsPanel';
import { useSwipeRow } from './useSwipeRow';

type SwipeActionsRowProps = {
  /** If false, the row can't be swiped, but its content stays mounted. */
  enabled?: boolean;
  /** From left to right. Without any, the row can't be swiped. */
  actions?: readonly SwipeAction[];
  /** Opening the row runs the first action at once. */
  immediate?: boolean;
  /** By how many points the moving surface reaches out to the left of the row. */
  bleedLeft?: number;
  /** A swipe to the right opens the sidebar. */
  rightSwipeEnabled?: boolean;
  children: ReactNode;
};

const SIDEBAR_PANEL = 64;
const START_DISTANCE = 8;
/** Farther than any finger goes: a swipe to the right doesn't begin. */
const NEVER = 10_000;

/**
 * A list row that reveals its actions when it is swiped to the left.
 * @deprecated Take `RowList` of `ui/row-list`: its rows are swiped in the same way, and a long list stays fast.
 */
export function SwipeActionsRow({ actions = [], children, ...options }: SwipeActionsRowProps) {
  if (actions.length === 0) return children;
  return (
    <SwipeableRow actions={actions} {...options}>
      {children}
    </SwipeableRow>
  );
}

type RowProps = Omit<SwipeActionsRowProps, 'actions'> & { actions: readonly SwipeAction[] };

function SwipeableRow({
  enabled = true,
  actions,
  immediate = false,
  bleedLeft = 0,
  rightSwipeEnabled = true,
  children,
}: RowProps) {
  const { container, touches, opened, closed, press } = useSwipeRow(enabled && rightSwipeEnabled);

  useEffect(() => {
    if (!enabled) container.current?.close();
  }, [enabled, container]);

  const open = (direction: SwipeDirection) => {
    opened(direction === SwipeDirection.LEFT ? 'left' : 'right');
    const [first] = actions;
    if (direction === SwipeDirection.LEFT && immediate && first) press(first);
  };

  return (
    <View {...touches} style={{ marginLeft: -bleedLeft }}>
      <ReanimatedSwipeable
        ref={container}
        enabled={enabled}
        friction={2}
        rightThreshold={panelWidth(actions.length) / 2}
        leftThreshold={rightSwipeEnabled ? SIDEBAR_PANEL / 2 : NEVER}
        overshootLeft={false}
        overshootRight={false}
        dragOffsetFromRight={-START_DISTANCE}
        dragOffsetFromLeft={rightSwipeEnabled ? START_DISTANCE : NEVER}
        renderLeftActions={rightSwipeEnabled ? () => <View style={{ width: SIDEBAR_PANEL }} /> : undefined}
        renderRightActions={(progress) => (
          <SwipeActionsPanel actions={actions} progress={progress} onPress={press} />
        )}
        onSwipeableWillOpen={open}
        onSwipeableWillClose={closed}
        childrenContainerStyle={{ paddingLeft: bleedLeft }}
      >
        {children}
      </ReanimatedSwipeable>
    </View>
  );
}
