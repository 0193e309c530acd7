import { memo, type ReactElement, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { RecordBoundary } from '../boundary/RecordBoundary';
import type { DragValues } from './drag-values';
import { SortableCellContext } from './SortableCellContext';
import { useCellDrag } from './useCellDrag';

const MOVE_MS = 180;
const LIFT_SCALE = 0.04;
const LIFT_FADE = 0.08;

type Card<T> = {
  item: T;
  index: number;
  renderItem: (info: { item: T; index: number }) => ReactElement | null;
};

type Props<T> = Card<T> & {
  itemKey: string;
  left: number;
  top: number;
  width: number;
  /** Laid out, so that it can be measured, but not seen. */
  hidden: boolean;
  active: boolean;
  animate: boolean;
  dragEnabled: boolean;
  drag: DragValues;
  pressBlocked: () => boolean;
  onHeight: (key: string, height: number) => void;
  onDragStart: (key: string) => void;
  onDragEnd: (travel: number) => void;
};

/** One card's place in the grid. Memoized, so that it doesn't render while only others move. */
function Cell<T>(props: Props<T>) {
  const { itemKey, left, top, width, hidden, active, animate, dragEnabled, drag, pressBlocked } = props;
  const { onHeight, onDragStart, onDragEnd } = props;
  const [raised, raise] = useState(false);
  const x = useSharedValue(left);
  const y = useSharedValue(top);
  const cellHeight = useSharedValue(0);
  const shown = useSharedValue(0);
  const { gesture, dragX, dragY, moving, lift } = useCellDrag(itemKey, { x, y, cellHeight, width }, drag, {
    enabled: dragEnabled,
    onStart: onDragStart,
    onEnd: onDragEnd,
  });

  useEffect(() => {
    if (active) return;
    x.set(animate ? withTiming(left, { duration: MOVE_MS }) : left);
    y.set(animate ? withTiming(top, { duration: MOVE_MS }) : top);
  }, [active, animate, left, top, x, y]);

  // Show the card a frame later, when the position computed from its height has been drawn.
  useEffect(() => {
    const frame = requestAnimationFrame(() => shown.set(hidden ? 0 : 1));
    return () => cancelAnimationFrame(frame);
  }, [hidden, shown]);

  const { scrollShift } = drag;
  const place = useAnimatedStyle(() => ({
    opacity: shown.get() * (1 - lift.get() * LIFT_FADE),
    transform: [
      { translateX: x.get() + dragX.get() },
      { translateY: y.get() + dragY.get() + (moving.get() ? scrollShift.get() : 0) },
      { scale: 1 + lift.get() * LIFT_SCALE },
    ],
  }));

  return (
    <Animated.View
      style={[styles.cell, { width }, raised && styles.raised, active && styles.active, place]}
      onLayout={({ nativeEvent }) => {
        const measured = Math.ceil(nativeEvent.layout.height);
        if (!measured) return;
        cellHeight.set(measured);
        onHeight(itemKey, measured);
      }}
    >
      {/* Moves with the card: a phone looks for taps only near the place where a detector was laid out. */}
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <View collapsable={false}>
          <SortableCellContext value={{ pressBlocked, masonry: true, managesHold: dragEnabled, raise }}>
            <RecordBoundary
              record={props.item}
              draw={() => <Content item={props.item} index={props.index} renderItem={props.renderItem} />}
            />
          </SortableCellContext>
        </View>
      </GestureDetector>
    </Animated.View>
  );
}

// `memo` forgets that a component is generic.
export const MasonryCell = memo(Cell) as typeof Cell;

/** What is in the cell. Memoized, so that it doesn't render when the cell only moves on the screen. */
const Content = memo(function Content<T>({ item, index, renderItem }: Card<T>) {
  return renderItem({ item, index });
}) as <T>(card: Card<T>) => ReactElement | null;

const styles = StyleSheet.create({
  cell: { position: 'absolute', left: 0, top: 0 },
  raised: { zIndex: 100, elevation: 12 },
  active: { zIndex: 200, elevation: 16 },
});
