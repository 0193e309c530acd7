import type { Id } from '@/data/records';
import { ancestorIds, parentIdOf, type TaskIndex } from './task-index';
import { isTaskRow, type TaskTreeRow } from './tree-rows';

/** The greatest depth of a task. Top tasks have depth 0, so the tree has five levels. */
export const TASK_NEST_LIMIT = 4;

function heightOf(index: TaskIndex, id: Id, seen = new Set<Id>()): number {
  seen.add(id);
  let height = 0;
  for (const child of index.childrenOf(id)) {
    const childId = String(child._id);
    if (!seen.has(childId)) height = Math.max(height, 1 + heightOf(index, childId, seen));
  }
  return height;
}

/** Whether a task may become a child of the target; "" is the top level. */
export function canNestUnder(index: TaskIndex, id: Id, target: Id): boolean {
  if (!target) return true;
  if (target === id || !index.get(target)) return false;
  const above = ancestorIds(index, target);
  return !above.includes(id) && above.length + 1 + heightOf(index, id) <= TASK_NEST_LIMIT;
}

/** The parent that a task gets by the place where it was dropped; "" is the top level. */
export function parentAtDrop(rows: readonly TaskTreeRow[], at: number, expandedTaskIds: ReadonlySet<Id>): Id {
  const above = rows[at - 1];
  if (!above?.task) return '';
  const id = String(above.task._id);
  if (!isTaskRow(above)) return id;
  const below = rows[at + 1];
  const belowBelongs = below && (isTaskRow(below) ? parentIdOf(below.task) : String(below.task?._id)) === id;
  return expandedTaskIds.has(id) && belowBelongs ? id : parentIdOf(above.task);
}
