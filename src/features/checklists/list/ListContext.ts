import { createContext, useContext } from 'react';
import type { Id } from '@/data/records';
import type { State } from '@/data/state';
import { useStore } from '@/ui/hooks/useStore';
import type { TaskDates } from '../item-facts/dates';
import type { useChecklistItemMenu } from '../item-menu/useChecklistItemMenu';
import type { ChecklistRights, ReviewRights } from '../rules/rights';
import type { ChecklistStore } from '../store/checklist-store';
import type { ShownList } from '../store/list';
import type { useItemActions } from './useItemActions';

/** What the user has open in a list. */
export type ListUi = {
  editingId: string | null;
  editingText: string;
  /** The item whose completers are named. */
  tooltipId: string | null;
  /** The finger lies on what names the completers: its press decides, and not the touch. */
  isTooltipTouched: boolean;
  /** The photo on the whole screen. */
  photo: { url: string; image: unknown; clientId: string } | null;
  /** Items that others have changed since the user last looked. */
  highlightedIds: ReadonlySet<Id>;
  /** Items with a reminder that is still to come. */
  reminderItemIds: ReadonlySet<Id>;
};

export const NOTHING_OPEN: ListUi = {
  editingId: null,
  editingText: '',
  tooltipId: null,
  isTooltipTouched: false,
  photo: null,
  highlightedIds: new Set(),
  reminderItemIds: new Set(),
};

/** What every row of one shown list works on. */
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

/** Reads the list; draws anew only when what `select` gives is another value. */
export const useList = <T>(select: (list: ShownList) => T): T => useStore(useListContext().store, select);

/** Reads what is open in the same way. */
export const useListUi = <T>(select: (ui: ListUi) => T): T => useStore(useListContext().ui, select);

/** Any touch closes the names of an item's completers, but for one on the button that they belong to. */
export const closeTooltip = (ui: State<ListUi>): void =>
  ui.set(({ isTooltipTouched }) => (isTooltipTouched ? { isTooltipTouched: false } : { tooltipId: null }));
