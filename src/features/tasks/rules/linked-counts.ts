import type { Id } from '@/data/records';
import type { TaskIndex } from './task-index';

/** How many notes and checklists are linked to these tasks and to everything below them. */
export function linkedCounts(index: TaskIndex, ids: readonly Id[]): { notes: number; checklists: number } {
  const counts = { notes: 0, checklists: 0 };
  const tasks = new Set(ids.map(String));
  for (const id of tasks) {
    const task = index.get(id);
    counts.notes += task?.linkedNotes?.length ?? 0;
    counts.checklists += task?.linkedChecklists?.length ?? 0;
    for (const child of index.childrenOf(id)) tasks.add(String(child._id));
  }
  return counts;
}
