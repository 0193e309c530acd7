import { createContext, useContext } from 'react';
import type { Id } from '@/data/records';
import type { State } from '@/data/state';
import { useStore } from '@/ui/hooks/useStore';
import type { TaskDates } from '../item-facts/dates';
import type { useChecklistItemMenu } from '../item-menu/useChecklistItemMenu';
import type { Rewording } from '../rules/list-changes';
import type { ChecklistRights, ReviewRights } from '../rules/rights';
import type { ChecklistStore } from '../store/checklist-store';
import type { ShownList } from '../store/list';
import type { useItemActions } from './useItemActions';

/** What the user has open in a list. */
export type ListUi = {
  /** The item whose text is being edited. */
  editingId: string | null;
  /** The item's text when its field opened. */
  openedText: string;
  /** What was typed into its field; null if nothing. */
  typed: Rewording | null;
  /** The item whose tooltip is open. The tooltip names who has completed the item. */
  tooltipId: string | null;
  /** The current touch is on a button that toggles the tooltip, so the touch itself must not close it. */
  isTooltipTouched: boolean;
  /** The photo shown in full screen. */
  photo: { url: string; image: unknown; clientId: string } | null;
  /** Items that others have changed since the user last opened the list. */
  highlightedIds: ReadonlySet<Id>;
  /** Items with a reminder that is still to come, or overdue. */
  reminderItemIds: ReadonlySet<Id>;
};

export const NOTHING_OPEN: ListUi = {
  editingId: null,
  openedText: '',
  typed: null,
  tooltipId: null,
  isTooltipTouched: false,
  photo: null,
  highlightedIds: new Set(),
  reminderItemIds: new Set(),
};

/** What all rows of one displayed list share. */
export type ListValue = {
  store: ChecklistStore;
  ui: State<ListUi>;
  rights: ChecklistRights;
  menu: ReturnType<typeof useChecklistItemMenu>;
  actions: ReturnType<typeof useItemActions>;
  compact: boolean;
  isReadOnly: boolean;
  token: string | null | undefined;
  taskDates: TaskDates | null;
  review: ReviewRights | null;
};

export const ListContext = createContext<ListValue | null>(null);

export function useListContext(): ListValue {
  const value = useContext(ListContext);
  if (!value) throw new Error('useListContext must be used inside a checklist');
  return value;
}

/** Reads the list. Renders again only when `select` returns a different value. */
export const useList = <T>(select: (list: ShownList) => T): T => useStore(useListContext().store, select);

/** Reads what the user has open, in the same way. */
export const useListUi = <T>(select: (ui: ListUi) => T): T => useStore(useListContext().ui, select);

/** Call on each touch: closes the tooltip, unless the touch is on a button that toggles it. */
export const closeTooltip = (ui: State<ListUi>): void =>
  ui.set(({ isTooltipTouched }) => (isTooltipTouched ? { isTooltipTouched: false } : { tooltipId: null }));
