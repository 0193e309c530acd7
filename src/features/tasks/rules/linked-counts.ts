import type { Id } from '@/data/records';
import { branchOf, type TaskIndex } from './task-index';

/** How many notes and checklists are linked to these tasks and to everything below them. */
export function linkedCounts(index: TaskIndex, ids: readonly Id[]): { notes: number; checklists: number } {
  const counts = { notes: 0, checklists: 0 };
  for (const task of branchOf(index, ids)) {
    counts.notes += task.linkedNotes?.length ?? 0;
    counts.checklists += task.linkedChecklists?.length ?? 0;
  }
  return counts;
}
