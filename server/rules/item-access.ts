import type { Call } from '../calls.ts';
import { gone } from '../refusals.ts';
import type { Checklist, Item } from '../store/types.ts';
import { noAccess } from './records.ts';
import type { Viewer } from './viewer.ts';

export const itemActions = ['complete', 'edit', 'comment'] as const;

/** What a person may do with one item, through its checklist and through the item's own assignees. */
export function actionsOn(viewer: Viewer, checklist: Checklist, item: Item): string[] {
  const actions = new Set(viewer.ownActions(checklist, item));
  const { rights } = viewer.access(checklist);
  if (rights.includes('view')) actions.add('comment');
  if (rights.includes('edit') || rights.includes('checklist.complete')) actions.add('complete');
  if (rights.includes('edit')) actions.add('edit').add('manage');
  for (const right of ['share', 'assign', 'manage_permissions'] as const) {
    if (rights.includes(right)) actions.add(right);
  }
  return [...actions];
}

/** An item that the caller may see, if only because it was assigned to them. */
export function findItem(call: Call, checklistId: string | undefined, itemId: string | undefined) {
  const { env, viewer } = call;
  const checklist = env.data.checklists.get(checklistId);
  const item = checklist?.items.find((row) => row.id === itemId);
  if (!checklist || !item) throw gone('item');
  const viaChecklist = viewer.can(checklist, 'view');
  if (!viaChecklist && !viewer.ownActions(checklist, item)) throw noAccess(viewer, checklist);
  return { checklist, item, viaChecklist, actions: actionsOn(viewer, checklist, item) };
}

/** As `findItem`; what lies in the trash can't be changed. */
export function findItemToChange(call: Call) {
  const found = findItem(call, call.params.checklistId, call.params.itemId);
  if (found.checklist.deletedAt) throw gone('checklist');
  return found;
}
