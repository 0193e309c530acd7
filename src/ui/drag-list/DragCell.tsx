/*
 * Connects the rows of a draggable list to the shared drag store. The list provides the context; a
 * row calls `useDragRow` to start a drag, while the cell around it reports its height and moves
 * according to its part in the drag. Both subscribe to the store directly, so a drag step draws
 * anew only those whose own answer changed.
 */
import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react';
import type { LayoutChangeEvent, StyleProp, ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import type { RowDrag } from './row-drag';

type ListContext = {
  drag: RowDrag;
  /** Takes the row up. The finger must be on it. */
  take: (key: string) => void;
  /** Moves with the finger. */
  lifted: AnimatedStyle<ViewStyle>;
  storeHeight: (key: string, height: number) => void;
};

export const DragListContext = createContext<ListContext | null>(null);

/** For a row: how it is taken up, and whether it is being dragged. */
export function useDragRow(key: string): { drag: () => void; isActive: boolean } {
  // The `!` means that a row must be drawn inside the list's provider; elsewhere this line throws.
  const { drag, take } = useContext(DragListContext)!;
  const isActive = useSyncExternalStore(drag.subscribe, () => drag.isActive(key));
  return { drag: () => take(key), isActive };
}

type Props = {
  item: unknown;
  index: number;
  cellKey: string;
  style?: StyleProp<ViewStyle>;
  onLayout?: (event: LayoutChangeEvent) => void;
  children: ReactNode;
};

/**
 * Eases a row to its new position in 160 ms. The lifted row doesn't get it, as it would lag behind
 * the finger.
 */
const GIVE_WAY = { transitionProperty: 'transform', transitionDuration: 160 } as const;

/** The list's cell around each row. */
export function DragCell({ item: _, index, cellKey, style, onLayout, children, ...rest }: Props) {
  const { drag, lifted, storeHeight } = useContext(DragListContext)!;
  // The answer is a string, a number or null, which React compares by value, so an unchanged part
  // causes no new drawing.
  const part = useSyncExternalStore(drag.subscribe, () => drag.partOf(cellKey, index));
  return (
    <Animated.View
      {...rest}
      onLayout={(event) => {
        storeHeight(cellKey, event.nativeEvent.layout.height);
        onLayout?.(event);
      }}
      style={[
        style,
        typeof part === 'number' && [GIVE_WAY, { transform: [{ translateY: part }] }],
        part === 'lifted' && [lifted, { zIndex: 10, elevation: 10 }],
      ]}
    >
      {children}
    </Animated.View>
  );
}
