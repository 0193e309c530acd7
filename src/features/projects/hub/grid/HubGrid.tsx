import type { Ref } from 'react';
import { RefreshControl, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ResourceItem } from '@/data/resource-item';
import { useTranslation } from '@/i18n';
import { ClosingCell, ClosingFooter, createStyles, useIsSelecting, withClosingCell } from '@/shell/card-list';
import { SortableCardList, type SortableCardListHandle } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { type CREATE_CELL, ProjectCreateCard, withCreateCell } from '../../create-card';
import { CLOSE_SELECTION } from '../actions/texts';
import { useHub, useHubScreen } from '../HubContext';
import { cardKey } from '../rules/views';
import { HubCard } from './HubCard';

type Cell = ReturnType<typeof withClosingCell<ResourceItem | typeof CREATE_CELL>>[number];

const keyOf = (cell: Cell): string =>
  cell.resourceType === 'project-create' || cell.resourceType === 'selection-dismiss'
    ? cell._id
    : cardKey(cell);

type Props = {
  ref: Ref<SortableCardListHandle>;
  cards: readonly ResourceItem[];
  isRefreshing: boolean;
  onRefresh: () => void;
  onMove: (dragged: ResourceItem, target: ResourceItem) => void;
  onCreate: (name: string) => Promise<unknown>;
};

export function HubGrid({ ref, cards, isRefreshing, onRefresh, onMove, onCreate }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen, actions } = useHub();
  const insets = useSafeAreaInsets();
  const isWide = useWindowDimensions().width >= 600;
  const view = useHubScreen(screen, (state) => state.view);
  const isNaming = useHubScreen(screen, (state) => state.newProjectIn !== null);
  const isSelecting = useIsSelecting(screen.selection);
  const styles = createStyles(colors);

  const cells: readonly Cell[] = withClosingCell(withCreateCell(cards, isNaming), isSelecting);
  const closing = { label: CLOSE_SELECTION, onPress: screen.selection.clear };
  const renderCell = ({ item }: { item: Cell }) => {
    if (item.resourceType === 'selection-dismiss') return <ClosingCell {...closing} />;
    if (item.resourceType !== 'project-create') return <HubCard item={item} />;
    return (
      <ProjectCreateCard visible onSubmit={onCreate} onCancel={() => screen.set({ newProjectIn: null })} />
    );
  };

  return (
    <SortableCardList<Cell>
      // A list can't change its layout once it stands.
      key={view}
      ref={ref}
      data={cells}
      keyExtractor={keyOf}
      renderItem={renderCell}
      numColumns={2}
      columnWrapperStyle={styles.columnWrapper}
      style={styles.list}
      contentContainerStyle={[
        styles.listContent,
        { flexGrow: 1, paddingBottom: (isWide ? 140 : 110) + insets.bottom },
      ]}
      sortable={view === 'all' && !isNaming}
      dragEnabled={!isSelecting}
      onHold={(cell) => actions.hold(cell as ResourceItem)}
      onMove={(dragged, target) => onMove(dragged as ResourceItem, target as ResourceItem)}
      refreshControl={
        <RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} tintColor={colors.primary} />
      }
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ListEmptyComponent={
        <EmptyState text={t(`workspaceProjects.empty.${view === 'assigned' ? 'assigned' : 'default'}`)} />
      }
      ListFooterComponent={isSelecting ? <ClosingFooter {...closing} /> : undefined}
      ListFooterComponentStyle={{ flexGrow: 1 }}
    />
  );
}
