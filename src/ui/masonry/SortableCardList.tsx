import { type ReactElement, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type FlatListProps,
  type GestureResponderEvent,
  RefreshControl,
  type ScrollViewInstance,
  StyleSheet,
} from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import { after } from '@/platform/clock';
import { CardRows } from './CardRows';
import { MasonryGrid } from './MasonryGrid';

const MAX_SORTABLE_ITEMS = 150;
const PRESS_BLOCK_MS = 400;

export type SortableCardListHandle = {
  scrollToOffset: (to: { offset: number; animated?: boolean }) => void;
};

export type SortableCardListProps<T> = Omit<
  FlatListProps<T>,
  'data' | 'keyExtractor' | 'renderItem' | 'ListFooterComponent'
> & {
  data: readonly T[];
  keyExtractor: (item: T, index: number) => string;
  renderItem: (info: { item: T; index: number }) => ReactElement | null;
  ListFooterComponent?: ReactElement;
  /** Puts the cards into a masonry grid, unless there are more than `MAX_SORTABLE_ITEMS`. */
  sortable?: boolean;
  dragEnabled?: boolean;
  /** The dragged item is to take the place of the target. */
  onMove?: (dragged: T, target: T) => void;
  onHold?: (item: T) => void;
  ref?: Ref<SortableCardListHandle>;
};

export function SortableCardList<T>(props: SortableCardListProps<T>) {
  const { sortable = false, dragEnabled, onMove, onHold, ref, ...plain } = props;
  const { data } = props;
  if (sortable && data.length > 0 && data.length <= MAX_SORTABLE_ITEMS) return <CardGrid {...props} />;
  return <CardRows {...plain} listRef={ref} />;
}

function CardGrid<T>(props: SortableCardListProps<T>) {
  const { data, keyExtractor, renderItem, dragEnabled = true, onMove, onHold, ref } = props;
  const { refreshControl, refreshing, onRefresh, onTouchEnd, ListFooterComponent } = props;
  const scrollRef = useAnimatedRef<ScrollViewInstance>();
  const isBlocked = useRef(false);
  const cancelUnblocking = useRef(() => {});
  const [isDragging, setIsDragging] = useState(false);
  const pressBlocked = () => isBlocked.current;

  useImperativeHandle(
    ref,
    () => ({
      scrollToOffset: ({ offset, animated }) => scrollRef.current?.scrollTo({ y: offset, animated }),
    }),
    [scrollRef],
  );

  const pullToRefresh = onRefresh && <RefreshControl refreshing={!!refreshing} onRefresh={onRefresh} />;
  return (
    <Animated.ScrollView
      ref={scrollRef}
      style={props.style}
      contentContainerStyle={[styles.content, props.contentContainerStyle]}
      scrollEnabled={!isDragging}
      keyboardShouldPersistTaps={props.keyboardShouldPersistTaps}
      keyboardDismissMode={props.keyboardDismissMode}
      refreshControl={refreshControl ?? pullToRefresh ?? undefined}
      onTouchEnd={(event: GestureResponderEvent) => {
        if (!pressBlocked()) onTouchEnd?.(event);
      }}
    >
      <MasonryGrid
        data={data}
        keyExtractor={keyExtractor}
        renderItem={renderItem}
        scrollRef={scrollRef}
        dragEnabled={dragEnabled}
        pressBlocked={pressBlocked}
        onDragStart={() => {
          cancelUnblocking.current();
          isBlocked.current = true;
          setIsDragging(true);
        }}
        onDragEnd={() => {
          // A timer, not a time: on a slow phone the press that ends a drag arrives late, and so does the timer.
          cancelUnblocking.current = after(PRESS_BLOCK_MS, () => {
            isBlocked.current = false;
          });
          setIsDragging(false);
        }}
        onMove={onMove}
        onHold={onHold}
      />
      {ListFooterComponent}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({
  // In a browser a card held below the last one would lengthen the list, which would scroll on without end.
  content: { flexGrow: 1, overflow: 'hidden' },
});
