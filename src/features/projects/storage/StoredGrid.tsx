/*
 * Lays out the shown items in a grid of two columns and passes the screen's state on to each card.
 * The grid gets calculated row positions, so it can jump to rows that are not rendered yet.
 * Loading, failure and emptiness are told apart here.
 */
import type { Ref } from 'react';
import { resourceKey } from '@/data/resource-item';
import { linkedPreviewsByProject } from '@/data/tasks';
import { CardGrid } from '@/shell/card-list';
import type { SortableCardListHandle } from '@/ui/masonry';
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

export function StoredGrid({ ref, ...card }: Props) {
  const { list, shown, isPartHidden, selection, setOpenMenuKey } = card.stored;
  // No data after loading means that it failed, so the failure title takes the place of the empty
  // text. When a part is hidden neither is shown.
  const emptyText = list.data ? card.texts.empty : card.texts.loadFailure.title;
  const rows = rowPlaces(shown);
  const linked = linkedPreviewsByProject(list.data?.notes ?? [], list.data?.checklists ?? []);
  // Only for a load with nothing to show. Cards already on the page stay during a reload.
  if (list.isLoading && shown.length === 0) return <CardGridSkeleton />;
  return (
    <CardGrid
      ref={ref}
      cards={shown}
      keyOf={resourceKey}
      renderCard={(item) => <StoredCard {...card} item={item} linked={linked} />}
      selection={selection}
      closeLabel={card.texts.selection.close}
      room={120}
      getItemLayout={(_, index) => ({ index, ...(rows[index] ?? { offset: 0, length: 0 }) })}
      onScrollBeginDrag={() => setOpenMenuKey('')}
      isRefreshing={list.isRefreshing}
      onRefresh={() => void list.refresh()}
      empty={<EmptyState text={isPartHidden ? '' : emptyText} />}
    />
  );
}
