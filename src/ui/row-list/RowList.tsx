import {
  type ReactElement,
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Dimensions,
  type HostInstance,
  ScrollView,
  type ScrollViewInstance,
  type ScrollViewProps,
  View,
} from 'react-native';
import { GestureDetector, useSimultaneousGestures } from 'react-native-gesture-handler';
import { createState } from '@/data/state';
import type { SwipeAction } from '../swipe-row';
import { SwipesAround } from '../swipes-around';
import { DrawnRows } from './DrawnRows';
import { RowListContext } from './ListCell';
import { useOwnClicks } from './own-clicks';
import { useRestingFinger } from './resting-finger';
import { createRowMoves } from './row-moves';
import { createRowPlaces } from './row-places';
import { type DragHandlers, useRowLift } from './useRowLift';
import { useRowSwipe } from './useRowSwipe';
import { useScrollToRow, type ViewPosition } from './useScrollToRow';

export type RowListHandle = {
  /** Scrolls to a row, at once or as soon as the list has it. */
  scrollToKey: (key: string, viewPosition?: ViewPosition) => void;
  scrollToOffset: (offset: number) => void;
  scrollOffset: () => number;
  /** How far the dragged row is from its place; null without a drag. */
  hoverOffset: () => number | null;
};

type Props<T> = DragHandlers<T> &
  Omit<ScrollViewProps, 'onScroll' | 'onLayout'> & {
    data: readonly T[];
    keyOf: (item: T) => string;
    /** Not called for every render of the list: a row must subscribe to what it shows besides its item. */
    renderRow: (item: T) => ReactElement;
    /** For a list within a page that scrolls: it is as high as its rows, which are drawn a few per frame. */
    embedded?: boolean;
    /** What a swipe to the left reveals. Called when a finger comes down on the row. */
    swipeActionsOf: (item: T) => readonly SwipeAction[];
    ref?: Ref<RowListHandle>;
  };

/** Higher than any list. */
const EVERYTHING = 1_000_000;

/**
 * A long list of rows, with `children` below the last one. A row can be dragged after a long press (see
 * `useListRow`), and swiped to the left. The list handles the gestures, and the rows only draw.
 */
export function RowList<T extends object>(props: Props<T>) {
  const { data, keyOf, renderRow, swipeActionsOf, embedded = false, ref, children, ...others } = props;
  const { onDragBegin, onPlaceholderChange, onDragEnd, scrollEnabled = true, ...rest } = others;
  const { onContentSizeChange } = rest;
  const box = useRef<HostInstance>(null);
  const list = useRef<ScrollViewInstance>(null);
  const [moves] = useState(createRowMoves);
  const [places] = useState(() => createRowPlaces(keyOf));
  const [viewport] = useState(() => createState({ top: 0, height: Dimensions.get('window').height }));
  const around = useContext(RowListContext);
  const [scroller] = useState(() => (embedded && around?.scroller) || { viewport, box, list });
  const lift = useRowLift(
    { data, keyOf, moves, places, box, scroller },
    { onDragBegin, onPlaceholderChange, onDragEnd },
  );
  const scroll = useScrollToRow({ data: lift.shown, places, viewport, list });
  const swipe = useRowSwipe(moves);
  const gesture = useSimultaneousGestures(lift.gesture, swipe.gesture);
  const swipesAround = useContext(SwipesAround);
  const [swipes] = useState(() => [...swipesAround, swipe.gesture]);
  const scrolled = (top: number) => viewport.set({ top });
  useEffect(() => {
    if (embedded) viewport.set({ height: EVERYTHING });
  }, [embedded, viewport]);
  useOwnClicks(box);
  useRestingFinger(list, scrolled);

  const isShielded = useRef(false);
  const touch = (key: string) => {
    const item = data.find((each) => keyOf(each) === key);
    const actions = item && !isShielded.current ? swipeActionsOf(item) : [];
    isShielded.current = false;
    if (item && !moves.getDrag()) swipe.touch(key, actions);
  };
  const take = (key: string) => {
    if (moves.getSwipe()?.key === key) return;
    swipe.giveWay();
    lift.take(key);
  };
  // The context is created once: a render of the list must not render rows that haven't changed.
  const latest = useRef({ touch, take, follow: scroll.follow });
  useEffect(() => {
    latest.current = { touch, take, follow: scroll.follow };
  });
  const focused = useRef('');
  const [context] = useState(() => ({
    moves,
    swipe,
    lifted: lift.lifted,
    rested: lift.rested,
    storeHeight: (key: string, height: number) => {
      places.storeHeight(key, height);
      latest.current.follow();
    },
    take: (key: string) => latest.current.take(key),
    touch: (key: string) => latest.current.touch(key),
    focus: (key: string) => {
      focused.current = key;
    },
    shield: () => {
      isShielded.current = true;
    },
    scroller,
  }));

  useImperativeHandle(ref, () => ({
    scrollToKey: scroll.scrollToKey,
    scrollToOffset: (y) => list.current?.scrollTo({ y, animated: true }),
    scrollOffset: () => viewport.get().top,
    hoverOffset: lift.hoverOffset,
  }));

  const rows = (
    <SwipesAround value={swipes}>
      <DrawnRows
        rows={lift.shown}
        renderRow={renderRow}
        places={places}
        viewport={viewport}
        isKept={(key) => key === focused.current || moves.isLifted(key)}
      />
    </SwipesAround>
  );
  if (embedded) {
    return (
      <GestureDetector gesture={gesture} touchAction="pan-y" userSelect="auto">
        <View ref={box} collapsable={false} onTouchStartCapture={scroll.giveUp}>
          <RowListContext value={context}>{rows}</RowListContext>
        </View>
      </GestureDetector>
    );
  }
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y" userSelect="auto">
      <View ref={box} collapsable={false} onTouchStartCapture={scroll.giveUp} style={{ flex: 1 }}>
        <RowListContext value={context}>
          <ScrollView
            {...rest}
            ref={list}
            scrollEnabled={scrollEnabled && !lift.isCarrying}
            scrollEventThrottle={16}
            onScroll={({ nativeEvent }) => scrolled(nativeEvent.contentOffset.y)}
            onLayout={({ nativeEvent: { layout } }) =>
              layout.height > 0 && viewport.set({ height: layout.height })
            }
            onContentSizeChange={(width, height) => {
              scroll.follow();
              onContentSizeChange?.(width, height);
            }}
          >
            {rows}
            {children}
          </ScrollView>
        </RowListContext>
      </View>
    </GestureDetector>
  );
}
