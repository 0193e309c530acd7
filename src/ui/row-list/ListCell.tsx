import { createContext, memo, type ReactElement, useContext, useSyncExternalStore } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import { RecordBoundary } from '../boundary/RecordBoundary';
import { panelWidth, SwipeActionsPanel } from '../swipe-row/SwipeActionsPanel';
import { ROW } from './own-clicks';
import { CONTAINED } from './paint-hints';
import type { RowMoves } from './row-moves';
import type { Scroller } from './useRowLift';
import type { RowSwipe } from './useRowSwipe';

type ListContext = {
  moves: RowMoves;
  /** Starts a drag of the row. The finger must be on it. */
  take: (key: string) => void;
  /** The style that moves the dragged row with the finger. */
  lifted: AnimatedStyle<ViewStyle>;
  /** The style of a row that has moved and is back in its place. */
  rested: AnimatedStyle<ViewStyle>;
  swipe: Pick<RowSwipe, 'swiped' | 'progress' | 'close' | 'press'>;
  touch: (key: string) => void;
  focus: (key: string) => void;
  shield: () => void;
  storeHeight: (key: string, height: number) => void;
  scroller: Scroller;
};

export const RowListContext = createContext<ListContext | null>(null);

/** For a row: starts its drag, and tells whether it is being dragged. */
export function useListRow(key: string): { drag: () => void; isActive: boolean } {
  const { moves, take } = useContext(RowListContext)!;
  const isActive = useSyncExternalStore(moves.subscribe, () => moves.isLifted(key));
  return { drag: () => take(key), isActive };
}

/**
 * For a part of a row with swipes of its own: call the returned function in the part's `onTouchStart`, and
 * the row doesn't swipe. Undefined outside a `RowList`.
 */
export const useSwipeShield = (): (() => void) | undefined => useContext(RowListContext)?.shield;

type Props<T> = { cellKey: string; item: T; renderRow: (item: T) => ReactElement };

// Not by a transform: on a phone, that of a row's own last drag or swipe lies over any other for two seconds.
const GIVE_WAY = { transitionProperty: 'top', transitionDuration: 160 } as const;

/** The cell around each row. Memoized, or a change of the list would render the unchanged rows too. */
export const ListCell = memo(Cell) as typeof Cell;

function Cell<T>({ cellKey, item, renderRow }: Props<T>) {
  const { moves, lifted, rested, swipe, touch, focus, storeHeight } = useContext(RowListContext)!;
  const part = useSyncExternalStore(moves.subscribe, () => moves.partOf(cellKey));
  const hasMoved = useSyncExternalStore(moves.subscribe, () => moves.hasMoved(cellKey));
  const panel = typeof part === 'object' ? part : null;
  const isLifted = part === 'lifted';
  // Once a row has moved, it always has an animated style: without one, a phone draws it where the last one was.
  const motion = isLifted ? lifted : panel ? swipe.swiped : hasMoved && rested;
  const aside = typeof part === 'number' && { ...GIVE_WAY, top: part };
  return (
    <View
      {...ROW}
      onFocus={() => focus(cellKey)}
      onTouchStart={() => touch(cellKey)}
      onLayout={({ nativeEvent }) => storeHeight(cellKey, nativeEvent.layout.height)}
      style={[part === null && styles.still, isLifted && styles.lifted, panel && styles.swiped]}
    >
      {panel && (
        <View style={styles.panel}>
          <SwipeActionsPanel actions={panel.actions} progress={swipe.progress} onPress={swipe.press} />
        </View>
      )}
      <Animated.View style={[motion, aside]}>
        <RecordBoundary record={item} draw={() => renderRow(item)} />
      </Animated.View>
      {panel && (
        <Pressable
          aria-hidden
          onPress={swipe.close}
          style={[styles.cover, { right: panelWidth(panel.actions.length) }]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  still: CONTAINED,
  lifted: { zIndex: 10, elevation: 10 },
  swiped: { overflow: 'hidden' },
  panel: { position: 'absolute', top: 0, bottom: 0, right: 0, flexDirection: 'row' },
  cover: { position: 'absolute', top: 0, bottom: 0, left: 0 },
});
