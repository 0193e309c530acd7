import { api } from '@/data/api';
import { canEditResource } from '@/data/permissions';
import type { Id } from '@/data/records';
import { ITEM_COLOR } from '../rules/item';
import { checklistStore, showList } from './open-lists';
import { type Feedback, ON_SCREEN } from './views';

/**
 * Saves an item's text by itself. Its list may be saved at the same moment, with the old text: by this `window` the
 * server takes the new one for a change made elsewhere, and refuses that save until the list has been read again.
 */
export const saveItemText = (checklistId: Id, itemId: Id, text: string) =>
  api.updateChecklistItem(checklistId, itemId, { text, window: 'item' });

/**
 * Changes an item's text through its list, since the list's changes can wait for a connection. False if this
 * device doesn't have the list, for example when only the item is shared.
 */
export async function rewordInList(
  checklistId: Id,
  itemId: Id,
  { before, text }: { before: string; text: string },
  feedback: Feedback,
): Promise<boolean> {
  const store = checklistStore({ id: checklistId }, feedback);
  const leave = showList(store, ON_SCREEN);
  try {
    if (!store.get().record) await store.showStored();
    const { record, items } = store.get();
    if (!canEditResource(record)) return false;
    // If somebody has deleted the item, the text goes into a new one.
    const item = items.find(({ _id }) => _id === itemId) ?? { clientId: itemId, color: ITEM_COLOR };
    return await store.reword({ ...item, text: before }, text);
  } finally {
    leave();
  }
}
