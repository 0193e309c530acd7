import { type ReactElement, useEffect, useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { CardGridSkeleton } from '@/ui/widgets';
import { type ScrollRef, useDragFrames, useDragValues } from './drag-values';
import { useKeepTouches } from './keep-touches';
import { DEFAULT_CELL_HEIGHT, MASONRY_GAP, placeMasonry } from './layout';
import { MasonryCell } from './MasonryCell';
import { AT_REST, createMasonryDrag } from './masonry-drag';
import { reconcileOrder } from './order';
import { useCellHeights } from './useCellHeights';
import { useReadyAfterDrawing } from './useReadyAfterDrawing';

/** So many cards fill the screen. They are shown first, and the others follow in steps of as many. */
const STEP = 12;

export type MasonryGridProps<T> = {
  data: readonly T[];
  keyExtractor: (item: T, index: number) => string;
  renderItem: (info: { item: T; index: number }) => ReactElement | null;
  scrollRef: ScrollRef;
  dragEnabled: boolean;
  pressBlocked: () => boolean;
  onDragStart: () => void;
  onDragEnd: () => void;
  onMove?: (dragged: T, target: T) => void;
  onHold?: (item: T) => void;
};

/** Lays all cards out in two columns and rearranges them under a dragged one. */
export function MasonryGrid<T>(props: MasonryGridProps<T>) {
  const { data, keyExtractor, renderItem, scrollRef, dragEnabled, pressBlocked, onMove, onHold } = props;
  const { onDragStart, onDragEnd } = props;
  const grid = useRef<HostInstance>(null);
  const [width, setWidth] = useState(0);
  const [heights, storeHeight] = useCellHeights();
  const [shown, setShown] = useState(AT_REST);
  const [drag] = useState(() => createMasonryDrag(setShown));

  const columnWidth = Math.max(0, (width - MASONRY_GAP) / 2);
  const measures = { heights, columnWidth, gap: MASONRY_GAP, defaultHeight: DEFAULT_CELL_HEIGHT };
  const keys = data.map((item, index) => String(keyExtractor(item, index)));
  const layout = placeMasonry(shown.order ? reconcileOrder(shown.order, keys) : keys, measures);

  // The next cards are drawn when all before them are measured. A card that can be seen stays, wherever it moves.
  const unmeasured = keys.findIndex((key) => !heights.has(key));
  const measured = unmeasured < 0 ? keys.length : unmeasured;
  const firstMeasured = width > 0 && measured >= Math.min(STEP, keys.length);
  const ready = useReadyAfterDrawing(firstMeasured);
  // Not before the placeholders have gone: they would lie over the first cards while the next are drawn.
  const goesOn = useReadyAfterDrawing(ready);
  const drawn = goesOn ? measured - (measured % STEP) + STEP : STEP;

  const values = useDragValues(scrollRef);
  const frames = useDragFrames(scrollRef, values, drag.hitTest);
  useKeepTouches(grid, drag.isDragging);
  useEffect(() =>
    drag.update({
      keys,
      measures,
      onDragStart: () => {
        frames.setActive(true);
        onDragStart();
      },
      onDragEnd: () => {
        frames.setActive(false);
        onDragEnd();
      },
      onMove: (from, to) => onMove?.(data[from]!, data[to]!),
      onHold: (at) => onHold?.(data[at]!),
    }),
  );
  useEffect(() => drag.dispose, [drag]);

  return (
    <View
      ref={grid}
      collapsable={false}
      // While another screen covers the grid, a browser reports a width of 0: go on with the last one.
      onLayout={({ nativeEvent }) => setWidth((before) => nativeEvent.layout.width || before)}
      // Touches beside the cards belong to whatever lies behind them.
      style={{ height: layout.height, pointerEvents: 'box-none' }}
    >
      {width > 0 &&
        keys.map(
          (key, index) =>
            (index < drawn || heights.has(key)) && (
              <MasonryCell
                key={key}
                itemKey={key}
                item={data[index]!}
                index={index}
                renderItem={renderItem}
                left={layout.positions.get(key)?.left ?? 0}
                top={layout.positions.get(key)?.top ?? 0}
                width={columnWidth}
                hidden={!heights.has(key) || !(ready || firstMeasured)}
                active={shown.activeKey === key}
                animate={shown.animate}
                dragEnabled={dragEnabled}
                drag={values}
                pressBlocked={pressBlocked}
                onHeight={storeHeight}
                onDragStart={drag.start}
                onDragEnd={drag.drop}
              />
            ),
        )}
      {!ready && <CardGridSkeleton style={styles.skeleton} />}
    </View>
  );
}

const styles = StyleSheet.create({
  skeleton: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    paddingHorizontal: 0,
    paddingTop: 0,
    paddingBottom: 0,
  },
});
