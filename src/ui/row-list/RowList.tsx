import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { FlatList, type FlatListInstance, type FlatListProps, type HostInstance, View } from 'react-native';
import { GestureDetector, useSimultaneousGestures } from 'react-native-gesture-handler';
import { after, now } from '@/platform/clock';
import type { SwipeAction } from '../swipe-row';
import { ListCell, RowListContext } from './ListCell';
import { useOwnClicks } from './own-clicks';
import { createRowMoves } from './row-moves';
import { type DragHandlers, useRowLift } from './useRowLift';
import { useRowSwipe } from './useRowSwipe';

export type RowListHandle = {
  /** Scrolls to a row that is there, or as soon as it comes. */
  scrollToKey: (key: string, viewPosition?: number) => void;
  scrollToOffset: (offset: number) => void;
  scrollOffset: () => number;
  /** How far the dragged row is from its place; none without a drag. */
  hoverOffset: () => number | null;
};

type Props<T> = DragHandlers<T> &
  Omit<FlatListProps<T>, 'data' | 'renderItem' | 'keyExtractor' | 'CellRendererComponent'> & {
    data: readonly T[];
    keyOf: (item: T) => string;
    /** Called once for each item: whatever else the row shows, it has to read by itself. */
    renderRow: (item: T) => ReactElement;
    /** What a swipe to the left reveals; asked when a finger comes down. */
    swipeActionsOf: (item: T) => readonly SwipeAction[];
    ref?: Ref<RowListHandle>;
  };

const RETRY_MS = 250;
/** For so long a wanted row is followed: rows that come late move it, or make the room to scroll to it. */
const FOLLOW_MS = 1000;

/**
 * A long list of light rows. A row can be dragged to another place once its long press takes it up (see
 * `useListRow`), and swiped to the left. The gestures are the list's, and the rows only draw.
 */
export function RowList<T extends object>(props: Props<T>) {
  const { data, keyOf, renderRow, swipeActionsOf, ref, scrollEnabled = true } = props;
  const { onDragBegin, onPlaceholderChange, onDragEnd, ...rest } = props;
  const box = useRef<HostInstance>(null);
  const list = useRef<FlatListInstance>(null);
  const [moves] = useState(createRowMoves);
  const lift = useRowLift({ data, keyOf, moves, box, list }, { onDragBegin, onPlaceholderChange, onDragEnd });
  const swipe = useRowSwipe(moves);
  const gesture = useSimultaneousGestures(lift.gesture, swipe.gesture);
  useOwnClicks(box);

  const touch = (key: string) => {
    const item = data.find((each) => keyOf(each) === key);
    if (item && !moves.getDrag()) swipe.touch(key, swipeActionsOf(item));
  };
  // Made once: rows that have not changed must not be drawn for the list's sake.
  const latest = useRef({ touch, take: lift.take });
  useEffect(() => {
    latest.current = { touch, take: lift.take };
  });
  const [context] = useState(() => ({
    moves,
    swipe,
    lifted: lift.lifted,
    storeHeight: lift.storeHeight,
    take: (key: string) => latest.current.take(key),
    touch: (key: string) => latest.current.touch(key),
  }));
  const [rows] = useState(() => new WeakMap<T, ReactElement>());
  const renderItem = ({ item }: { item: T }) => {
    const row = rows.get(item) ?? renderRow(item);
    rows.set(item, row);
    return row;
  };

  const wanted = useRef<{ key: string; viewPosition: number; until?: number } | null>(null);
  const stopRetry = useRef(() => {});
  const giveUpScrolling = () => {
    wanted.current = null;
    stopRetry.current();
  };
  const scrollToWanted = () => {
    const target = wanted.current;
    const index = target ? data.findIndex((item) => keyOf(item) === target.key) : -1;
    if (!target || index < 0) return;
    target.until ??= now() + FOLLOW_MS;
    if (now() > target.until) return giveUpScrolling();
    const { viewPosition } = target;
    requestAnimationFrame(() => list.current?.scrollToIndex({ index, viewPosition, animated: true }));
  };
  useEffect(scrollToWanted);

  useImperativeHandle(ref, () => ({
    scrollToKey: (key, viewPosition = 0) => {
      stopRetry.current();
      wanted.current = { key, viewPosition };
      scrollToWanted();
    },
    scrollToOffset: (offset) => list.current?.scrollToOffset({ offset, animated: true }),
    scrollOffset: lift.scrollOffset,
    hoverOffset: lift.hoverOffset,
  }));

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y" userSelect="auto">
      <View ref={box} collapsable={false} onTouchStart={giveUpScrolling} style={{ flex: 1 }}>
        <RowListContext value={context}>
          <FlatList
            {...rest}
            ref={list}
            data={lift.shown}
            renderItem={renderItem}
            keyExtractor={keyOf}
            CellRendererComponent={ListCell as never}
            scrollEnabled={scrollEnabled && !lift.isCarrying}
            removeClippedSubviews={false}
            scrollEventThrottle={16}
            onScroll={({ nativeEvent }) => lift.scrolled(nativeEvent.contentOffset.y)}
            onScrollToIndexFailed={({ index, averageItemLength }) => {
              if (!wanted.current) return;
              wanted.current.until = undefined;
              list.current?.scrollToOffset({ offset: index * averageItemLength, animated: false });
              stopRetry.current();
              stopRetry.current = after(RETRY_MS, scrollToWanted);
            }}
            onContentSizeChange={scrollToWanted}
          />
        </RowListContext>
      </View>
    </GestureDetector>
  );
}
