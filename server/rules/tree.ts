import type { Call } from '../calls.ts';
import { againstRule } from '../refusals.ts';
import type { Data } from '../store/data.ts';
import type { LinkedContent, Task } from '../store/types.ts';

/** How many tasks a subtask can have above it. */
const deepest = 4;

const depthOf = (data: Data, task: Task | undefined): number =>
  task ? 1 + depthOf(data, data.tasks.get(task.parentId)) : -1;

const heightOf = (data: Data, task: Task): number =>
  Math.max(0, ...data.tasks.by('parent', task.id).map((child) => 1 + heightOf(data, child)));

/** Moving a record needs the right to manage it: in its new place, other people get rights on it. */
export function refuseMoving({ env, viewer }: Call, record: Task | LinkedContent) {
  const project = env.data.projects.get(record.projectId);
  if (viewer.can(record, 'delete') || (project && viewer.can(project, 'manage_permissions'))) return;
  throw againstRule(`Only those who manage this ${record.kind} can move it.`);
}

/** An archived parent counts as none: an active task below it would be deleted along with it, unseen. */
export const activeParent = ({ env }: Call, parentId: string | null | undefined) =>
  env.data.tasks.get(parentId)?.archivedAt ? null : parentId;

/** Refuses a parent that this task can't lie under. Without `task`, it is about a new one. */
export function refuseWrongParent(call: Call, projectId: string, parentId: string | null, task?: Task) {
  const { data } = call.env;
  if (!parentId) return;
  const parent = data.tasks.get(parentId);
  if (parent?.projectId !== projectId || !call.viewer.can(parent, 'view')) {
    throw againstRule('The task above is not part of this project any more.');
  }
  for (let above: Task | undefined = parent; task && above; above = data.tasks.get(above.parentId)) {
    if (above.id === task.id) throw againstRule('A task can not lie under itself.', 'TASK_CYCLE');
  }
  if (depthOf(data, parent) + 1 + (task ? heightOf(data, task) : 0) > deepest) {
    throw againstRule('Subtasks can go five levels deep, no further.', 'SUBTASK_DEPTH_LIMIT');
  }
}

/** By manual order, then by age. */
export const inTreeOrder = (a: Task, b: Task) =>
  (a.order ?? Number.POSITIVE_INFINITY) - (b.order ?? Number.POSITIVE_INFINITY) ||
  (a.createdAt < b.createdAt ? -1 : a.createdAt > b.createdAt ? 1 : 0);
