import { api } from '@/data/api';
import { canEditResource } from '@/data/permissions';
import type { Id } from '@/data/records';
import { currentSession } from '@/data/session';
import { ITEM_COLOR } from '../rules/item';
import { type ChecklistStore, createChecklistStore } from './checklist-store';
import { checklistStore, openList, showList } from './open-lists';
import { type Feedback, ON_SCREEN } from './views';

/**
 * Saves an item's text by itself. Its list may be saved at the same moment, with the old text: by this `window` the
 * server takes the new one for a change made elsewhere, and refuses that save until the list has been read again.
 */
export const saveItemText = (checklistId: Id, itemId: Id, text: string) =>
  api.updateChecklistItem(checklistId, itemId, { text, window: 'item' });

/** What was typed, and the text that the field showed before. */
export type TypedText = { before: string; text: string };

async function rewordIn(store: ChecklistStore, itemId: Id, { before, text }: TypedText): Promise<boolean> {
  const { record, items } = store.get();
  if (!canEditResource(record)) return false;
  // If somebody has deleted the item, the text goes into a new one.
  const item = items.find(({ _id }) => _id === itemId) ?? { clientId: itemId, color: ITEM_COLOR };
  return store.reword({ ...item, text: before }, text);
}

/**
 * Call this when the field for an item's text opens. `keep` then changes the text through the item's list, whose
 * changes can wait for a connection or, after the sign-out, for their owner's next sign-in.
 */
export function beginRewording(checklistId: Id, itemId: Id, feedback: Feedback) {
  const { signIn } = currentSession();
  // The sign-out deletes the device's copy of the list, so it is read now.
  const known = openList(checklistId);
  const copy = known ?? createChecklistStore({ id: checklistId }, feedback);
  if (!known) void copy.showStored();

  async function keep(typed: TypedText): Promise<boolean> {
    if (signIn.isOver) return rewordIn(copy, itemId, typed);
    const store = checklistStore({ id: checklistId }, feedback);
    const leave = showList(store, ON_SCREEN);
    try {
      if (!store.get().record) await store.showStored();
      return await rewordIn(store, itemId, typed);
    } finally {
      leave();
    }
  }

  return {
    isSignedOut: (): boolean => signIn.isOver,
    /** False if this device doesn't have the list, for example when only the item is shared. */
    keep,
  };
}
