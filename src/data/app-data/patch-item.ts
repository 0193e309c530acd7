import { arraysFor, changeItems, serverIdOf, subscribeItemIds, withKnownItemIds } from '../offline';
import type { Checklist, ChecklistItem, Id } from '../records';
import { updateScopes } from './memory';

/** Changes one checklist in every copy that has it. */
function patchCachedList(checklistId: Id, patched: (list: Checklist) => Checklist): void {
  const id = serverIdOf(checklistId);
  const isThis = (list: Checklist) => serverIdOf(list._id) === id;
  updateScopes((data) => {
    const name = (arraysFor('checklist') as 'checklists'[]).find((each) => data[each].some(isThis));
    return name ? { ...data, [name]: data[name].map((list) => (isThis(list) ? patched(list) : list)) } : null;
  });
}

/** Changes one checklist item in every copy, and nothing else: a copy may be newer than the caller's list. */
export const patchCachedItem = (checklistId: Id, itemId: Id, patch: Partial<ChecklistItem>): void =>
  patchCachedList(checklistId, (list) =>
    changeItems(list, (items) => items.map((item) => (item._id === itemId ? { ...item, ...patch } : item))),
  );

// Without its id, an item would be made anew by the first save after a restart, without its ticks and dates.
subscribeItemIds((checklistId) => patchCachedList(checklistId, withKnownItemIds));
