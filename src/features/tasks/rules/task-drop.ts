import type { Id } from '@/data/records';
import { canNestUnder, parentAtDrop } from './nesting';
import { parentIdOf, type TaskIndex } from './task-index';
import { isTaskRow, type TaskTreeRow } from './tree-rows';

const TASK_ORDER_STEP = 1000;

/** The task under which a resting row would go: that of the row above the gap, if it may. */
export function nestCandidate(
  index: TaskIndex,
  rows: readonly TaskTreeRow[],
  from: number,
  spacer: number,
): Id | null {
  const dragged = rows[from];
  const above = rows.filter((_, at) => at !== from)[spacer - 1];
  if (!isTaskRow(dragged) || !above?.task) return null;
  const target = String(above.task._id);
  const isParent = target === parentIdOf(dragged.task);
  return !isParent && canNestUnder(index, String(dragged.task._id), target) ? target : null;
}

type Drop = {
  index: TaskIndex;
  /** The rows in their new order. */
  rows: readonly TaskTreeRow[];
  from: number;
  to: number;
  /** The task under which the row was held still. */
  dwellTarget: Id | null;
  /** Others only put a task elsewhere among its siblings. */
  isAdministrator: boolean;
  expandedTaskIds: ReadonlySet<Id>;
};

export type TaskDrop = {
  id: Id;
  /** "" for the top level. */
  parentId: Id;
  parentChanged: boolean;
  /** The unfinished siblings in their new order; none when the task just goes below its new parent. */
  orderedIds: Id[];
};

/** What a dropped task means; null when nothing has changed. */
export function readTaskDrop(drop: Drop): TaskDrop | null {
  const { index, rows, from, to, dwellTarget, isAdministrator, expandedTaskIds } = drop;
  const row = rows[to];
  if (!isTaskRow(row) || (from === to && !dwellTarget)) return null;
  const id = String(row.task._id);
  const before = parentIdOf(row.task);
  const wanted = isAdministrator ? (dwellTarget ?? parentAtDrop(rows, to, expandedTaskIds)) : before;
  const parentId = canNestUnder(index, id, wanted) ? wanted : before;
  const orderedIds = dwellTarget
    ? []
    : rows
        .filter(isTaskRow)
        .filter(({ task }) => task.status !== 'done')
        .filter(({ task }) => task._id === row.task._id || parentIdOf(task) === parentId)
        .map(({ task }) => String(task._id));
  return { id, parentId, parentChanged: parentId !== before, orderedIds };
}

export const orderKeys = (ids: readonly Id[]): Map<Id, number> =>
  new Map(ids.map((id, at) => [id, (at + 1) * TASK_ORDER_STEP]));
