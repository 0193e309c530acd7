import { arraysFor, serverIdOf } from '../offline';
import type { Checklist, ChecklistItem, Id } from '../records';
import { updateScopes } from './memory';

/** Changes one checklist item in every copy, and nothing else: a copy may be newer than the caller's list. */
export function patchCachedItem(checklistId: Id, itemId: Id, patch: Partial<ChecklistItem>): void {
  const id = serverIdOf(checklistId);
  const isThis = (list: Checklist) => serverIdOf(list._id) === id;
  const patched = (list: Checklist): Checklist => ({
    ...list,
    items: list.items?.map((item) => (item._id === itemId ? { ...item, ...patch } : item)),
  });
  updateScopes((data) => {
    const name = (arraysFor('checklist') as 'checklists'[]).find((each) => data[each].some(isThis));
    return name ? { ...data, [name]: data[name].map((list) => (isThis(list) ? patched(list) : list)) } : null;
  });
}
