import type { Viewer } from '../rules/viewer.ts';
import type { Checklist, Completion, Item } from '../store/types.ts';

const untouched: Completion = { done: false, at: null, by: null, revision: 0 };

/** In shared mode there is one completion for all, in individual mode one for each person. */
export const completionKey = (checklist: Pick<Checklist, 'completionMode'>, userId: string) =>
  checklist.completionMode === 'shared' ? 'all' : userId;

export const completionOf = (checklist: Checklist, item: Item, userId: string): Completion =>
  item.completions[completionKey(checklist, userId)] ?? untouched;

export function countItems(viewer: Viewer, checklist: Checklist) {
  const items = checklist.items.filter((item) => !item.isArchived);
  return {
    done: items.filter((item) => completionOf(checklist, item, viewer.userId).done).length,
    total: items.length,
  };
}
