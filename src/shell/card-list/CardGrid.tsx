/*
 * Lays out cards in two columns and adds places that end a selection when pressed. While cards are
 * being selected, an odd number of them gets a closing cell and the list gets a closing footer;
 * both call `selection.clear`. The list therefore holds cards and at times one marker cell, which
 * is told apart before `keyOf` or `renderCard` sees it.
 */
import type { ReactElement } from 'react';
import { RefreshControl } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackCloses } from '@/ui/hooks/useBackCloses';
import { SortableCardList, type SortableCardListProps } from '@/ui/masonry';
import { spacing, useAppTheme } from '@/ui/theme';
import { ClosingCell, ClosingFooter, withClosingCell } from './ClosingArea';
import type { Selection } from './selection';
import { createStyles } from './styles';
import { useIsSelecting } from './useSelection';

type Own<T> = {
  cards: readonly T[];
  keyOf: (card: T) => string;
  renderCard: (card: T) => ReactElement;
  selection: Selection;
  /** The accessibility label of the free places, which end a selection when pressed. */
  closeLabel: string;
  /** The room below the last row, above the safe area. */
  room: number;
  /** The room above the first row. */
  roomAbove?: number;
  isRefreshing: boolean;
  onRefresh: () => void;
  empty: ReactElement;
  onHold?: (card: T) => void;
  onMove?: (moved: T, target: T) => void;
};
/**
 * These go to the list unchanged through `...list`; the other list settings are fixed here.
 */
type Passed = 'ref' | 'sortable' | 'getItemLayout' | 'onScrollBeginDrag' | 'keyboardDismissMode';
type Props<T> = Own<T> & Pick<SortableCardListProps<unknown>, Passed>;

/** Two columns of cards. Give it another `key` for another list, which then begins at its top. */
export function CardGrid<T extends { resourceType?: string }>({
  cards,
  keyOf,
  renderCard,
  selection,
  closeLabel,
  room,
  roomAbove = spacing.md,
  isRefreshing,
  onRefresh,
  empty,
  onHold,
  onMove,
  ...list
}: Props<T>) {
  // Either a card or the marker that `withClosingCell` appends. With 5 cards selected from, the
  // list has 6 cells; with 4 or none it gets no marker.
  type Cell = ReturnType<typeof withClosingCell<T>>[number];
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const isSelecting = useIsSelecting(selection);
  // `clear` is handed over as a bare function here and in `closing`, so it must work without being
  // called on `selection`.
  useBackCloses(isSelecting, selection.clear);
  const styles = createStyles(colors);
  const closing = { label: closeLabel, onPress: selection.clear };
  // Justifies the casts to `T` below: whatever isn't the marker is a card. No card may use this
  // `resourceType` itself, or it would be drawn as a free place. Dragging is off during a
  // selection, the only time the marker exists, so `onMove` gets real cards.
  const isClosing = (cell: Cell) => cell.resourceType === 'selection-dismiss';
  return (
    <SortableCardList<Cell>
      {...list}
      data={withClosingCell(cards, isSelecting)}
      keyExtractor={(cell) => (isClosing(cell) ? 'closing' : keyOf(cell as T))}
      renderItem={({ item }) => (isClosing(item) ? <ClosingCell {...closing} /> : renderCard(item as T))}
      numColumns={2}
      columnWrapperStyle={styles.columnWrapper}
      style={styles.list}
      contentContainerStyle={[
        styles.listContent,
        { flexGrow: 1, paddingTop: roomAbove, paddingBottom: room + bottom },
      ]}
      dragEnabled={!isSelecting}
      onHold={(cell) => onHold?.(cell as T)}
      onMove={(moved, target) => onMove?.(moved as T, target as T)}
      refreshControl={
        <RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} tintColor={colors.primary} />
      }
      keyboardShouldPersistTaps="handled"
      ListEmptyComponent={empty}
      ListFooterComponent={isSelecting ? <ClosingFooter {...closing} /> : undefined}
      ListFooterComponentStyle={{ flexGrow: 1 }}
    />
  );
}
