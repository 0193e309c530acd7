import { idOf } from '../body.ts';
import type { Api, Call } from '../calls.ts';
import { recordActivity } from '../rules/activity.ts';
import { findToChange, touch } from '../rules/records.ts';
import { inTreeOrder } from '../rules/tree.ts';
import type { Task } from '../store/types.ts';

// Orders made by hand: of tasks below one parent, and of what is linked to a task or project.
export function orderCalls(api: Api) {
  api.post('/api/tasks/reorder', orderTasks);
  api.post('/api/resources/link-order', orderLinked);
}

function orderTasks(call: Call) {
  const { body, env } = call;
  const parentId = body.reference('parentId') ?? null;
  const projectId = body.reference('projectId');
  if (parentId) findToChange(call, 'task', parentId, 'edit');
  else findToChange(call, 'project', projectId, 'edit');
  const isSibling = (task: Task | undefined) => task?.projectId === projectId && task?.parentId === parentId;

  const movedId = body.reference('movedId');
  const positionOfMoved = () => {
    const siblings = env.data.tasks.by('project', projectId).filter(isSibling).sort(inTreeOrder);
    return siblings.findIndex((task) => task.id === movedId) + 1;
  };
  const before = positionOfMoved();
  let order = 0;
  for (const id of body.list('orderedIds') ?? []) {
    const task = env.data.tasks.get(idOf(id));
    if (!task || !isSibling(task)) continue;
    order += 1000;
    if (task.order !== order) touch(call, task, { order }, null);
  }
  const after = positionOfMoved();
  const moved = env.data.tasks.get(movedId);
  if (moved && after !== before) {
    recordActivity(call, 'moved', null, moved, [{ field: 'position', before, after, at: moved.updatedAt }]);
  }
  return { ok: true };
}

function orderLinked(call: Call) {
  const { env, body } = call;
  const taskId = body.reference('taskId') ?? null;
  const projectId = body.reference('projectId');
  if (taskId) findToChange(call, 'task', taskId, 'edit');
  else findToChange(call, 'project', projectId, 'edit');
  let linkOrder = 0;
  for (const entry of body.list('items') ?? []) {
    const { type, id } = (entry ?? {}) as Record<string, unknown>;
    const record = env.data[type === 'note' ? 'notes' : 'checklists'].get(idOf(id));
    if (!record || record.taskId !== taskId || (!taskId && record.projectId !== projectId)) continue;
    if (record.linkOrder !== linkOrder) touch(call, record, { linkOrder }, null);
    linkOrder += 1;
  }
  return { ok: true };
}
