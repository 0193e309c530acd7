/*
 * Wires together what an open list needs: its UI state, the viewer's rights, the item actions and
 * the item menu. The store supplies the record, viewer and mode; the rights follow from these, the
 * actions from the rights, and the menu from both. The UI state is shared by the actions, the menu
 * and the effects, which write the highlights and end an edit that has lost its row.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { referenceId } from '@/data/identity';
import { createState } from '@/data/state';
import { markResourceSeen } from '@/data/unseen-changes';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useStore } from '@/ui/hooks/useStore';
import type { TaskDates } from '../item-facts/dates';
import { useChecklistItemMenu } from '../item-menu/useChecklistItemMenu';
import { checklistRights, type ReviewRights } from '../rules/rights';
import type { ChecklistStore } from '../store/checklist-store';
import { type ListUi, type ListValue, NOTHING_OPEN } from './ListContext';
import { useItemActions } from './useItemActions';

type Options = {
  store: ChecklistStore;
  /** Created on this screen: everything is allowed. */
  isNew?: boolean;
  isReadOnly?: boolean;
  /** Inside a task. */
  compact?: boolean;
  taskDates?: TaskDates | null;
  review?: ReviewRights | null;
  onInputFocus?: () => void;
};

/** All that the rows of a shown list need, for its screen and for its panel in a task. */
export function useListWork(options: Options): ListValue {
  const { store, isNew = false, isReadOnly = false, compact = false } = options;
  const { taskDates = null, review = null, onInputFocus } = options;
  // Made once per mounted list, so what is open or being edited survives renders and isn't shared
  // with another list.
  const [ui] = useState(() => createState<ListUi>(NOTHING_OPEN));
  const token = useAccessToken();
  const checklistId = useStore(store, (list) => list.id);
  const checklist = useStore(store, (list) => list.record);
  const viewer = useStore(store, (list) => list.viewer);
  const mode = useStore(store, (list) => list.mode);
  const reminderItemIds = useStore(ui, (state) => state.reminderItemIds);
  // A list without an id hasn't been saved yet, which the rights take into account.
  const isSaved = checklistId !== null;
  const rights = checklistRights({ checklist, user: viewer, isNew, isSaved, isReadOnly });
  const workspaceId = referenceId(checklist?.workspaceId);
  const actions = useItemActions({ store, ui, rights, review, workspaceId, onInputFocus });

  const menu = useChecklistItemMenu({
    checklistId,
    workspaceId,
    taskDates,
    review,
    reminderItemIds,
    canManage: rights.edit,
    canShare: rights.share,
    canRemind: rights.edit || rights.complete,
    canDelete: rights.removeItem,
    canComplete: rights.complete,
    personalMode: mode === 'individual',
    // A failed reload is ignored here: the list keeps showing what the store already has.
    onPersonRevised: () => void store.load().catch(() => undefined),
    // The saved item goes straight into the store, without reloading the list. Without a saved
    // item nothing happens.
    onItemSaved: (_, saved) => saved && store.putItem(saved),
    // Only the id and the flag are passed on, so `putItem` has to accept a partial item.
    onArchived: ({ _id }) => store.putItem({ _id: String(_id), isArchived: true }),
    onDelete: actions.askToDelete,
  });

  // Runs again when a new list receives its id, since an unsaved one has nothing to mark as seen.
  // The answer names the items that changed, and these become the highlighted ones.
  useEffect(() => {
    if (!checklistId) return;
    void markResourceSeen('checklist', checklistId).then(({ changedItemIds }) =>
      ui.set({ highlightedIds: new Set(changedItemIds) }),
    );
  }, [checklistId, ui]);

  useOnLeaving(actions.finishEdit);
  // If somebody else deletes the item that is being edited, its field disappears: what was typed is kept.
  const finishWithoutRow = useEffectEvent(() => {
    const { editingId } = ui.get();
    // Looks for the row by `clientId`, which stays the same when the server gives the item its
    // `_id`. A first save therefore doesn't end the edit.
    const hasRow = store.get().items.some(({ clientId }) => clientId === editingId);
    if (editingId !== null && !hasRow) actions.finishEdit();
  });
  // The subscription lasts as long as the store does. The effect event reads the newest actions,
  // so they needn't be dependencies.
  useEffect(() => store.subscribe(() => finishWithoutRow()), [store]);

  return { store, ui, rights, menu, actions, compact, isReadOnly, token, taskDates, review };
}
