import type { Id } from '@/data/records';
import { canNestUnder, parentAtDrop } from './nesting';
import { parentIdOf, type TaskIndex } from './task-index';
import { isTaskRow, type TaskTreeRow } from './tree-rows';

const TASK_ORDER_STEP = 1000;

/** Where a row that is held still gets nested: under the task of the row above the gap. Null: nowhere. */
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
  /** The task under which the row is nested because it was held still there. */
  dwellTarget: Id | null;
  /** Other users can only change a task's place among its siblings. */
  isAdministrator: boolean;
  expandedTaskIds: ReadonlySet<Id>;
};

export type TaskDrop = {
  id: Id;
  /** "" for the top level. */
  parentId: Id;
  parentChanged: boolean;
  /** The unfinished siblings in their new order. Empty if the task was nested by holding it still. */
  orderedIds: Id[];
};

/** The change that a drop makes, or null if it changes nothing. */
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
