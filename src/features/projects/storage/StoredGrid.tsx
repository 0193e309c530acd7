import type { Ref } from 'react';
import { RefreshControl } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type ResourceItem, resourceKey } from '@/data/resource-item';
import { ClosingCell, ClosingFooter, createStyles, useIsSelecting, withClosingCell } from '@/shell/card-list';
import { SortableCardList, type SortableCardListHandle } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { CardGridSkeleton, EmptyState } from '@/ui/widgets';
import { rowPlaces } from './rules/row-places';
import { StoredCard } from './StoredCard';
import type { StoredTexts } from './texts';
import type { StoredActions } from './useStoredActions';
import type { StoredItems } from './useStoredItems';

type Props = {
  ref: Ref<SortableCardListHandle>;
  stored: StoredItems;
  actions: StoredActions;
  texts: StoredTexts;
  token: string | null;
};
type Cell = ReturnType<typeof withClosingCell<ResourceItem>>[number];

export function StoredGrid({ ref, ...card }: Props) {
  const { list, shown, selection, setOpenMenuKey } = card.stored;
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const isSelecting = useIsSelecting(selection);
  const styles = createStyles(colors);
  const rows = rowPlaces(shown);
  const closing = { label: card.texts.selection.close, onPress: selection.clear };

  if (list.isLoading && shown.length === 0) return <CardGridSkeleton />;
  return (
    <SortableCardList<Cell>
      ref={ref}
      data={withClosingCell(shown, isSelecting)}
      keyExtractor={resourceKey}
      renderItem={({ item }) =>
        item.resourceType === 'selection-dismiss' ? (
          <ClosingCell {...closing} />
        ) : (
          <StoredCard {...card} item={item} />
        )
      }
      numColumns={2}
      getItemLayout={(_, index) => ({ index, ...(rows[index] ?? { offset: 0, length: 0 }) })}
      columnWrapperStyle={styles.columnWrapper}
      style={styles.list}
      contentContainerStyle={[styles.listContent, { flexGrow: 1, paddingBottom: 120 + insets.bottom }]}
      onScrollBeginDrag={() => setOpenMenuKey('')}
      refreshControl={
        <RefreshControl
          refreshing={list.isRefreshing}
          onRefresh={() => void list.refresh()}
          tintColor={colors.primary}
        />
      }
      ListEmptyComponent={<EmptyState text={list.data ? card.texts.empty : card.texts.loadFailure.title} />}
      ListFooterComponent={isSelecting ? <ClosingFooter {...closing} /> : undefined}
      ListFooterComponentStyle={{ flexGrow: 1 }}
    />
  );
}
