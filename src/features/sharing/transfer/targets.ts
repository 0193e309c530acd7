/*
 * Describes where something can be moved and turns that into request fields, for one resource or a
 * selection. It also flattens a project's task tree into the rows that the list draws.
 */
import type { BulkResourceOperation, CreatableWorkspace } from '@/data/api';
import type { Id, Project, Task } from '@/data/records';
import { childrenByParent, sortTasks, topLevelTasks } from '@/data/tasks';
import type { BulkTransferItem } from '../props';

export type TransferTarget = { workspace: CreatableWorkspace; project?: Project; task?: Task };

/**
 * Takes `_id` before `id`. A missing record gives the fallback that `isId` tests for, so callers
 * can compare ids without checking for undefined first.
 */
export const idOf = (record: { _id?: Id; id?: Id } | undefined): Id =>
  String(record?._id || record?.id || '');

const isId = (id: Id) => id !== '';

/** The fields of the request that name the target. */
export function targetFields({ workspace, project, task }: TransferTarget) {
  const [projectId, taskId] = [idOf(project), idOf(task)];
  return {
    targetWorkspaceId: idOf(workspace),
    ...(isId(projectId) ? { targetProjectId: projectId } : {}),
    ...(isId(taskId) ? { targetTaskId: taskId } : {}),
  };
}

export const transferOperations = (
  items: readonly BulkTransferItem[],
  target: TransferTarget,
): BulkResourceOperation[] =>
  items.map(({ resourceType, id }) => ({ resourceType, id, action: 'transfer', ...targetFields(target) }));

export type TaskRow = { task: Task; depth: number };

/** A project's tasks in the order of its list, each followed by its subtasks. */
export function taskRows(tasks: readonly Task[]): TaskRow[] {
  const children = childrenByParent(tasks);
  // Goes depth first and sorts each level by itself. If A has the subtask A1 and B comes after A,
  // the rows are A at 0, A1 at 1, B at 0.
  const walk = (rows: readonly Task[] | undefined, depth: number): TaskRow[] =>
    sortTasks(rows).flatMap((task) => [{ task, depth }, ...walk(children.get(task._id), depth + 1)]);
  return walk(topLevelTasks(tasks), 0);
}
