import type { Id } from '../records';
import type { ReminderList } from './reminders';

const items = new Set<Id>();

/** Call with every list of reminders that the server sends. */
export function noteRemindedItems(list: ReminderList): ReminderList {
  for (const { source } of list.items ?? []) if (source?.itemId) items.add(source.itemId);
  return list;
}

/** Whether there was a reminder for this item of a checklist when reminders were last read. */
export const isItemReminded = (itemId: Id): boolean => items.has(itemId);
