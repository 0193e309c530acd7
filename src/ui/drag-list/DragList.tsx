/*
 * Shows a `FlatList` in which a row can be taken up, carried past the edges and dropped at another
 * index. `takeRow` starts the drag in the store, finger moves and scroll events both lead to
 * `followFinger`, which finds the landing place, and the end of the gesture hands the reordered
 * rows to the caller. Values that change many times a second are kept in `now`, outside React's
 * state, so they cause no drawing. The list itself is not reordered here: the caller must pass the
 * new `data`.
 */
import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { FlatList, type FlatListInstance, type FlatListProps, type HostInstance, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { after } from '@/platform/clock';
import { measureAnchor } from '../anchor';
import { useKeepTouches } from '../masonry/keep-touches';
import { DragCell, DragListContext } from './DragCell';
import { edgeScroll, moved } from './landing';
import { createRowDrag } from './row-drag';
import { useFingerDrag } from './useFingerDrag';

export type DragListHandle = {
  scrollToIndex: (index: number, viewPosition?: number) => void;
  scrollToOffset: (offset: number) => void;
  scrollOffset: () => number;
  /** How far the dragged row is from its place; none without a drag. */
  hoverOffset: () => number | null;
};

export type DragEnd<T> = { data: T[]; from: number; to: number };

type Props<T> = Omit<FlatListProps<T>, 'data' | 'renderItem' | 'keyExtractor' | 'CellRendererComponent'> & {
  data: readonly T[];
  keyOf: (item: T) => string;
  /** The row asks `useDragRow` how it is taken up. */
  renderItem: (info: { item: T }) => ReactElement;
  onDragBegin: (from: number) => void;
  onPlaceholderChange: (index: number) => void;
  /** Always follows a begin, be it that the row lands where it was. */
  onDragEnd: (end: DragEnd<T>) => void;
  ref?: Ref<DragListHandle>;
};

/**
 * Stands in for the height of a row that has not been laid out yet, so a landing place can still
 * be worked out.
 */
const GUESSED_HEIGHT = 48;
const RETRY_MS = 250;

/** A long list whose rows can be taken up by a long press and put elsewhere. */
export function DragList<T>(props: Props<T>) {
  const {
    data,
    keyOf,
    onDragBegin,
    onPlaceholderChange,
    onDragEnd,
    ref,
    scrollEnabled = true,
    ...rest
  } = props;
  const box = useRef<HostInstance>(null);
  const list = useRef<FlatListInstance>(null);
  const [drag] = useState(createRowDrag);
  // What arrives during a drag waits for its end, or the rows would move away under the finger.
  const [held, setHeld] = useState<readonly T[] | null>(null);
  const shown = held ?? data;
  // One object for the whole life of the list, changed in place. `way` is the finger's movement,
  // `finger` its position, `area` the list's place on the screen, and `heights` is filled by the
  // cells as they are laid out.
  const [now] = useState(() => ({
    heights: new Map<string, number>(),
    scroll: 0,
    startScroll: 0,
    way: 0,
    finger: 0,
    area: { y: 0, height: 0 },
    stopScrolling: () => {},
  }));

  const heightAt = (index: number) => now.heights.get(keyOf(shown[index]!)) ?? GUESSED_HEIGHT;
  // Scrolling carries the rows away under a resting finger, so it counts as movement too. A finger
  // that went 100 down while the list scrolled from 200 to 260 has taken the row 160 from its
  // place.
  const hover = () => now.way + now.scroll - now.startScroll;
  const followFinger = () => {
    // The store answers null when the landing place is unchanged, so the caller hears of each
    // change once and not of each move.
    const spacer = drag.move(hover(), shown.length, heightAt);
    if (spacer !== null) onPlaceholderChange(spacer);
  };

  const { gesture, lifted, arm, followScroll } = useFingerDrag({
    onMove: (way, finger) => {
      now.way = way;
      now.finger = finger;
      followFinger();
    },
    onEnd: () => {
      // The gesture can end without a row having been taken up; then there is nothing to report.
      // The indexes must be read before `drag.end()`, which clears the store.
      const end = drag.get();
      if (!end) return;
      now.stopScrolling();
      const { from, spacer: to } = end;
      drag.end();
      setHeld(null);
      onDragEnd({ data: moved(shown, from, to), from, to });
    },
  });

  const takeRow = (key: string) => {
    const from = data.findIndex((item) => keyOf(item) === key);
    // Ignores a key that is no longer in the data, and a second row while one is being dragged.
    if (from < 0 || drag.get()) return;
    // Sets the hover offset back to 0. A `finger` of 0 also means that no move has come yet, which
    // keeps the list from scrolling by itself before the first one.
    Object.assign(now, { way: 0, finger: 0, startScroll: now.scroll });
    arm();
    setHeld(data);
    drag.begin(key, from, heightAt(from));
    void measureAnchor(box.current).then((area) => {
      if (area) now.area = area;
    });
    // Runs on each frame and not on each move, because a finger held still near an edge must keep
    // the list scrolling. The new offset comes back through `onScroll`, from which the next frame
    // goes on.
    now.stopScrolling = everyFrame(() => {
      const step = now.finger ? edgeScroll(now.finger, now.area.y, now.area.height) : 0;
      if (step) list.current?.scrollToOffset({ offset: Math.max(0, now.scroll + step), animated: false });
    });
    onDragBegin(from);
  };
  // Stops the frame loop if the list is removed in the middle of a drag. It looks up
  // `stopScrolling` at that moment, since each drag puts a new one there.
  useEffect(() => () => now.stopScrolling(), [now]);

  // Made once: rows that have not changed must not be drawn for its sake.
  const latest = useRef(takeRow);
  // `takeRow` sees the data of its own render, so the ref gets the newest one after every render.
  // The fixed context calls it through this ref and so never searches an old list.
  useEffect(() => {
    latest.current = takeRow;
  });
  const [context] = useState(() => ({
    drag,
    lifted,
    take: (key: string) => latest.current(key),
    storeHeight: (key: string, height: number) => void now.heights.set(key, height),
  }));
  useKeepTouches(box, () => drag.get() !== null);

  useImperativeHandle(ref, () => ({
    scrollToIndex: (index, viewPosition = 0) =>
      list.current?.scrollToIndex({ index, viewPosition, animated: true }),
    scrollToOffset: (offset) => list.current?.scrollToOffset({ offset, animated: true }),
    scrollOffset: () => now.scroll,
    hoverOffset: () => (drag.get() ? hover() : null),
  }));

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y" userSelect="auto">
      <View ref={box} collapsable={false} style={{ flex: 1 }}>
        <DragListContext value={context}>
          <FlatList
            {...rest}
            ref={list}
            data={shown}
            keyExtractor={keyOf}
            CellRendererComponent={DragCell as never}
            scrollEnabled={scrollEnabled && !held}
            removeClippedSubviews={false}
            scrollEventThrottle={16}
            onScroll={(event) => {
              rest.onScroll?.(event);
              // Must be stored before the two calls below: `followScroll` gets the distance
              // scrolled since the start, and `followFinger` reads it through `hover`.
              now.scroll = event.nativeEvent.contentOffset.y;
              if (!drag.get()) return;
              followScroll(now.scroll - now.startScroll);
              followFinger();
            }}
            onScrollToIndexFailed={({ index, averageItemLength }) => {
              // A row that was never laid out has no known offset. For index 30 and an average of
              // 50 the list first goes to 1500, and after 250 ms, when rows near there may have
              // been drawn, it tries the exact index again.
              list.current?.scrollToOffset({ offset: index * averageItemLength, animated: true });
              after(RETRY_MS, () => list.current?.scrollToIndex({ index, viewPosition: 0, animated: true }));
            }}
          />
        </DragListContext>
      </View>
    </GestureDetector>
  );
}

function everyFrame(work: () => void): () => void {
  // `frame` is replaced on each round, so that stopping cancels the request that is still waiting
  // and not the first one.
  let frame = requestAnimationFrame(function next() {
    work();
    frame = requestAnimationFrame(next);
  });
  return () => cancelAnimationFrame(frame);
}
