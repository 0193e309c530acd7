import { idOf } from '../body.ts';
import type { Api, Call } from '../calls.ts';
import { recordActivity } from '../rules/activity.ts';
import { findToChange, touch } from '../rules/records.ts';
import { inTreeOrder } from '../rules/tree.ts';
import type { LinkedContent, Task } from '../store/types.ts';

// Manual orders: of tasks below one parent, and of what is linked to a task or project.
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
  const moved = env.data.tasks.get(movedId);
  const orderedIds = new Set(body.list('orderedIds')?.map(idOf));
  const sent = [...orderedIds].flatMap((id) => env.data.tasks.get(id) ?? []);
  const siblings = env.data.tasks.by('project', projectId).filter(isSibling);
  let order = 0;
  for (const task of inNewOrder(siblings, sent.filter(isSibling), moved)) {
    order += 1000;
    if (task.order !== order) touch(call, task, { order }, null);
  }
  const after = positionOfMoved();
  if (moved && after !== before) {
    recordActivity(call, 'moved', null, moved, [{ field: 'position', before, after, at: moved.updatedAt }]);
  }
  return { ok: true };
}

/**
 * Moves only the dragged task, to behind the one that precedes it in the request: the phone may know an older
 * order of the others. Tasks without a stored order come last, in the order of the request. This is how the
 * app shows them; `inTreeOrder` would sort them by age.
 */
function inNewOrder(siblings: Task[], sent: Task[], moved: Task | undefined): Task[] {
  const place = sent.findIndex(({ id }) => id === moved?.id);
  if (!moved || place < 0) return sent;
  const ordered = siblings.filter(({ order }) => order !== null).sort(inTreeOrder);
  const others = [...ordered, ...sent.filter(({ order }) => order === null)].filter(
    ({ id }) => id !== moved.id,
  );
  const above = sent[place - 1]?.id;
  return others.toSpliced(others.findIndex(({ id }) => id === above) + 1, 0, moved);
}

function orderLinked(call: Call) {
  const { env, body } = call;
  const taskId = body.reference('taskId') ?? null;
  const projectId = body.reference('projectId');
  if (taskId) findToChange(call, 'task', taskId, 'edit');
  else findToChange(call, 'project', projectId, 'edit');
  const ids = new Set(body.list('items')?.map((entry) => idOf(((entry ?? {}) as { id?: unknown }).id)));
  let linkOrder = 0;
  for (const id of ids) {
    const record: LinkedContent | undefined = env.data.notes.get(id) ?? env.data.checklists.get(id);
    if (!record || record.taskId !== taskId || (!taskId && record.projectId !== projectId)) continue;
    if (record.linkOrder !== linkOrder) touch(call, record, { linkOrder }, null);
    linkOrder += 1;
  }
  return { ok: true };
}
