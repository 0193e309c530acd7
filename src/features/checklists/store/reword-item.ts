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
 * Changes an item's text through its list, since the list's changes can wait for a connection. False if this
 * device doesn't have the list, for example when only the item is shared.
 */
export async function rewordInList(
  checklistId: Id,
  itemId: Id,
  typed: TypedText,
  feedback: Feedback,
): Promise<boolean> {
  const store = checklistStore({ id: checklistId }, feedback);
  const leave = showList(store, ON_SCREEN);
  try {
    if (!store.get().record) await store.showStored();
    return await rewordIn(store, itemId, typed);
  } finally {
    leave();
  }
}

/**
 * For a text that may still be typed when the sign-in ends. Call this when its field opens: the sign-out deletes
 * the device's copy of the list. With the list from before, the text waits for its owner's next sign-in.
 */
export function beginRewording(checklistId: Id, itemId: Id, feedback: Feedback) {
  const { signIn } = currentSession();
  const known = openList(checklistId);
  const store = known ?? createChecklistStore({ id: checklistId }, feedback);
  if (!known) void store.showStored();
  return {
    isSignedOut: (): boolean => signIn.isOver,
    /** Like `rewordInList`. */
    keep: (typed: TypedText): Promise<boolean> =>
      signIn.isOver ? rewordIn(store, itemId, typed) : rewordInList(checklistId, itemId, typed, feedback),
  };
}
