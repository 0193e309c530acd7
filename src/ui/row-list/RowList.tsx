import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { FlatList, type FlatListInstance, type FlatListProps, type HostInstance, View } from 'react-native';
import { GestureDetector, useSimultaneousGestures } from 'react-native-gesture-handler';
import type { SwipeAction } from '../swipe-row';
import { ListCell, RowListContext } from './ListCell';
import { useOwnClicks } from './own-clicks';
import { STACKED } from './paint-hints';
import { createRowMoves } from './row-moves';
import { createRowPlaces } from './row-places';
import { type DragHandlers, useRowLift } from './useRowLift';
import { useRowSwipe } from './useRowSwipe';
import { useScrollToRow } from './useScrollToRow';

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
  const [places] = useState(() => createRowPlaces(keyOf));
  const lift = useRowLift(
    { data, keyOf, moves, places, box, list },
    { onDragBegin, onPlaceholderChange, onDragEnd },
  );
  const scroll = useScrollToRow({ data: lift.shown, keyOf, places, list, scrollOffset: lift.scrollOffset });
  const swipe = useRowSwipe(moves);
  const gesture = useSimultaneousGestures(lift.gesture, swipe.gesture);
  useOwnClicks(box);

  const touch = (key: string) => {
    const item = data.find((each) => keyOf(each) === key);
    if (item && !moves.getDrag()) swipe.touch(key, swipeActionsOf(item));
  };
  // Made once: rows that have not changed must not be drawn for the list's sake.
  const latest = useRef({ touch, take: lift.take, follow: scroll.follow });
  useEffect(() => {
    latest.current = { touch, take: lift.take, follow: scroll.follow };
  });
  const [context] = useState(() => ({
    moves,
    swipe,
    lifted: lift.lifted,
    storeHeight: (key: string, height: number) => {
      places.storeHeight(key, height);
      latest.current.follow();
    },
    take: (key: string) => latest.current.take(key),
    touch: (key: string) => latest.current.touch(key),
  }));
  const [rows] = useState(() => new WeakMap<T, ReactElement>());
  const renderItem = ({ item }: { item: T }) => {
    const row = rows.get(item) ?? renderRow(item);
    rows.set(item, row);
    return row;
  };

  useImperativeHandle(ref, () => ({
    scrollToKey: scroll.scrollToKey,
    scrollToOffset: (offset) => list.current?.scrollToOffset({ offset, animated: true }),
    scrollOffset: lift.scrollOffset,
    hoverOffset: lift.hoverOffset,
  }));

  const hasOnlyRows = data.length > 0 && !props.ListFooterComponent;
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y" userSelect="auto">
      <View ref={box} collapsable={false} onTouchStart={scroll.giveUp} style={{ flex: 1 }}>
        <RowListContext value={context}>
          <FlatList
            {...rest}
            ref={list}
            data={lift.shown}
            renderItem={renderItem}
            keyExtractor={keyOf}
            CellRendererComponent={ListCell as never}
            contentContainerStyle={[props.contentContainerStyle, hasOnlyRows && STACKED]}
            scrollEnabled={scrollEnabled && !lift.isCarrying}
            removeClippedSubviews={false}
            scrollEventThrottle={16}
            onScroll={({ nativeEvent }) => lift.scrolled(nativeEvent.contentOffset.y)}
            getItemLayout={(_, index) => places.placeOf(lift.shown, index)}
            onContentSizeChange={scroll.follow}
          />
        </RowListContext>
      </View>
    </GestureDetector>
  );
}
