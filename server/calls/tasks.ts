import type { Api, Call } from '../calls.ts';
import { showTask } from '../records/content.ts';
import { isActive } from '../records/linked.ts';
import { forbidden, unreadable } from '../refusals.ts';
import { newTask } from '../rules/defaults.ts';
import { readChangedPeople, readPeople } from '../rules/people/read-people.ts';
import { date, fieldsReader, neededText, text } from '../rules/read-fields.ts';
import { create, find, findProject, findToChange, needOne, revise, target } from '../rules/records.ts';
import { statusChange } from '../rules/review.ts';
import { taskWork, tellReview } from '../rules/review-notices.ts';
import { recordsIn } from '../rules/scope.ts';
import { archive, deleteForever, unarchive } from '../rules/states.ts';
import { moveTask } from '../rules/transfer.ts';
import { activeParent, inTreeOrder, refuseMoving, refuseWrongParent } from '../rules/tree.ts';
import type { Project, Task } from '../store/types.ts';

const statuses = ['todo', 'doing', 'done'] as const;
const priorities = ['urgent', 'high', 'medium', 'low', 'onhold'] as const;

type Apart = 'status' | 'parentId' | 'order' | 'assignedBy' | 'archivedWith' | 'review' | 'overdueRemindedAt';
const readFields = fieldsReader<Task, Apart | `blocked${string}`>({
  title: neededText,
  description: text,
  priority: (body) => body.choice('priority', priorities),
  startDate: date,
  dueDate: date,
});

export function taskCalls(api: Api) {
  api.get('/api/tasks', (call) => {
    const project = findProject(call, call.query.projectId);
    return tasksOf(call, project).map((task) => () => showTask(call.viewer, task));
  });

  api.get('/api/tasks/assigned', (call) =>
    assignedTasks(call).map((task) => () => showTask(call.viewer, task)),
  );

  api.get('/api/tasks/:taskId', (call) => showTask(call.viewer, find(call, 'task', call.params.taskId)));

  api.get('/api/tasks/:taskId/detail', (call) => {
    const task = find(call, 'task', call.params.taskId);
    const project = call.env.data.projects.get(task.projectId) as Project;
    const tasks = tasksOf(call, project).map((row) => showTask(call.viewer, row));
    return {
      task: showTask(call.viewer, task),
      tasks,
      children: tasks.filter((row) => row.parentId === task.id),
      project: { _id: project.id, name: project.name },
    };
  });

  api.post('/api/tasks', createTask);
  api.put('/api/tasks', changeTask);

  api.patch('/api/tasks', (call) => {
    const action = call.body.choice('action', ['archive', 'unarchive']);
    if (!action) throw unreadable('Please say what should happen to the task.');
    const task = target(call, 'task', 'edit', 'delete');
    return showTask(call.viewer, action === 'archive' ? archive(call, task) : unarchive(call, task));
  });

  api.delete('/api/tasks', (call) => {
    deleteForever(call, target(call, 'task', 'delete'));
    return { ok: true };
  });
}

/** The project's tasks and subtasks that the caller may see, without archived ones. */
export function tasksOf(call: Call, project: Project): Task[] {
  const rows = call.env.data.tasks.by('project', project.id);
  return rows.filter((task) => !task.archivedAt && call.viewer.can(task, 'view')).sort(inTreeOrder);
}

export function assignedTasks(call: Call): Task[] {
  return recordsIn(call, 'task', 'active').filter((task) => {
    const project = call.env.data.projects.get(task.projectId);
    return task.people.includes(call.user.id) && project && isActive(project);
  });
}

function createTask(call: Call) {
  const { body, user } = call;
  const project = findToChange(call, 'project', body.reference('projectId'), 'view');
  if (!call.viewer.can(project, 'task.create')) throw forbidden('You can not add tasks to this project.');
  const parentId = activeParent(call, body.reference('parentId')) ?? null;
  refuseWrongParent(call, project.id, parentId);
  const people = readPeople(call, body, 'assignees') ?? [];
  const status = body.choice('status', statuses) ?? 'todo';
  const task = create<Task>(call, {
    ...newTask,
    workspaceId: project.workspaceId,
    projectId: project.id,
    parentId,
    title: body.needText('title'),
    ...readFields(call.body),
    people,
    assignedBy: people.length > 0 ? user.id : null,
    ...statusChange(call, project, newTask, status),
  });
  tellReview(call, newTask.review, taskWork(call, project, task));
  return showTask(call.viewer, task);
}

function changeTask(call: Call) {
  const { body, env, user } = call;
  let task = target(call, 'task', 'edit', 'assign');
  const projectId = body.reference('projectId');
  if (projectId && projectId !== task.projectId) {
    task = moveTask(call, task, projectId, activeParent(call, body.reference('parentId')) ?? null);
  }
  const changes: Partial<Task> = readFields(body.changing(task));
  const status = body.choice('status', statuses);
  const project = env.data.projects.get(task.projectId) as Project;
  if (status) Object.assign(changes, statusChange(call, project, task, status));
  const wanted = body.reference('parentId');
  const parentId = wanted === task.parentId ? wanted : activeParent(call, wanted);
  if (parentId !== undefined && parentId !== task.parentId) {
    refuseMoving(call, task);
    refuseWrongParent(call, task.projectId, parentId, task);
    Object.assign(changes, { parentId, order: null });
  }
  if (Object.keys(changes).length > 0) needOne(call, task, ['edit']);
  const people = readChangedPeople(call, task, 'assignees');
  if (people) Object.assign(changes, people, { assignedBy: user.id });
  const stored = revise(call, task, changes);
  tellReview(call, task.review, taskWork(call, project, stored));
  return showTask(call.viewer, stored);
}
