/*
 * Lays out the hub's cards, and adds a cell for naming a new project while a workspace is chosen
 * for one. The store's `newProjectIn` alone controls that cell: setting it shows the cell and
 * stops sorting, and cancelling sets it back to null. The other cells are rendered by HubCard.
 */
import type { Ref } from 'react';
import { useWindowDimensions } from 'react-native';
import type { ResourceItem } from '@/data/resource-item';
import { useTranslation } from '@/i18n';
import { CardGrid } from '@/shell/card-list';
import type { SortableCardListHandle } from '@/ui/masonry';
import { EmptyState } from '@/ui/widgets';
import { type CREATE_CELL, ProjectCreateCard, withCreateCell } from '../../create-card';
import { CLOSE_SELECTION } from '../actions/texts';
import { useHub, useHubScreen } from '../HubContext';
import { cardKey } from '../rules/views';
import { LOAD_FAILURE } from '../store/useHubData';
import { HubCard } from './HubCard';

/**
 * The create cell is told apart by its `resourceType` of 'project-create'. It brings its own `_id`
 * as its key, while items use cardKey.
 */
type Cell = ResourceItem | typeof CREATE_CELL;

type Props = {
  ref: Ref<SortableCardListHandle>;
  cards: readonly ResourceItem[];
  /** No content could be loaded, and no copy is stored. */
  hasFailed: boolean;
  isRefreshing: boolean;
  onRefresh: () => void;
  onMove: (dragged: ResourceItem, target: ResourceItem) => void;
  onCreate: (name: string) => Promise<unknown>;
};

export function HubGrid({ ref, cards, hasFailed, isRefreshing, onRefresh, onMove, onCreate }: Props) {
  const { t } = useTranslation();
  const { screen, actions } = useHub();
  // A width of exactly 600 already counts as wide and gets a room of 140, while 599 gets 110.
  const isWide = useWindowDimensions().width >= 600;
  // Also serves as the grid's React key, so a change of view mounts a new grid instead of carrying
  // over the old one's inner state.
  const view = useHubScreen(screen, (state) => state.view);
  const newProjectIn = useHubScreen(screen, (state) => state.newProjectIn);
  // Compared with null because an empty id would still mean that a workspace was chosen. Sorting
  // is off meanwhile, since `onMove` casts its cells to ResourceItem, which the create cell isn't.
  const isNaming = newProjectIn !== null;
  // The assigned view has its own text and the other views share one. A failed load replaces
  // either with LOAD_FAILURE.
  const emptyText = t(`workspaceProjects.empty.${view === 'assigned' ? 'assigned' : 'default'}`);
  return (
    <CardGrid<Cell>
      key={view}
      ref={ref}
      cards={withCreateCell(cards, isNaming)}
      keyOf={(cell) => (cell.resourceType === 'project-create' ? cell._id : cardKey(cell))}
      renderCard={(cell) =>
        cell.resourceType === 'project-create' ? (
          <ProjectCreateCard
            visible
            workspaceId={newProjectIn ?? ''}
            onSubmit={onCreate}
            onCancel={() => screen.set({ newProjectIn: null })}
          />
        ) : (
          <HubCard item={cell} />
        )
      }
      selection={screen.selection}
      closeLabel={CLOSE_SELECTION}
      room={isWide ? 140 : 110}
      sortable={view === 'all' && !isNaming}
      onHold={(cell) => actions.handleItemLongPress(cell as ResourceItem)}
      onMove={(dragged, target) => onMove(dragged as ResourceItem, target as ResourceItem)}
      isRefreshing={isRefreshing}
      onRefresh={onRefresh}
      keyboardDismissMode="on-drag"
      empty={<EmptyState text={hasFailed ? LOAD_FAILURE : emptyText} />}
    />
  );
}
