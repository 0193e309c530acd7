import type { Call } from '../calls.ts';
import { linkedTo } from '../records/linked.ts';
import { againstRule, forbidden } from '../refusals.ts';
import type { Content, LinkedContent, Project, Task } from '../store/types.ts';
import { into, moveTo, placeToCreateIn, refuseTaking, type Target, workspaceToCreateIn } from './places.ts';
import { findToChange, needOne, revise, touch } from './records.ts';
import { subtree } from './states.ts';
import { refuseMoving, refuseWrongParent } from './tree.ts';

/** Moves a record. Succeeds too if the record is there already. */
export function transfer(call: Call, record: Content, target: Target): Content {
  if (record.kind === 'project') return moveProject(call, record, target.workspaceId);
  if (record.kind === 'task') return moveTask(call, record, target.projectId, target.taskId ?? null);
  return moveLinked(call, record, target);
}

function needToLeave(call: Call, record: Content, workspaceId: string) {
  needOne(call, record, [record.workspaceId === workspaceId ? 'edit' : 'resource.transfer']);
}

function moveProject(call: Call, project: Project, wanted: string | null | undefined): Project {
  const { data } = call.env;
  const workspaceId = wanted || call.viewer.personalWorkspace().id;
  if (workspaceId === project.workspaceId) return project;
  needToLeave(call, project, workspaceId);
  workspaceToCreateIn(call, workspaceId);
  for (const table of [data.tasks, data.notes, data.checklists]) {
    for (const row of table.by('project', project.id))
      touch(call, row as Content, into(row, workspaceId), null);
  }
  return revise(call, project, into(project, workspaceId), 'transferred');
}

export function moveTask(
  call: Call,
  task: Task,
  projectId: string | null | undefined,
  parentId: string | null,
): Task {
  const { data } = call.env;
  const projectOf = data.tasks.get(parentId)?.projectId ?? projectId;
  if (!projectOf) throw againstRule('A task always belongs to a project. Please choose one.');
  if (projectOf === task.projectId && parentId === task.parentId) return task;
  const project = findToChange(call, 'project', projectOf, 'view');
  needToLeave(call, task, project.workspaceId);
  const isLeaving = project.id !== task.projectId;
  if (isLeaving && !call.viewer.can(project, 'task.create')) throw forbidden();
  refuseMoving(call, task);
  refuseWrongParent(call, project.id, parentId, task);

  const place = { projectId: project.id, ...into(task, project.workspaceId) };
  const moved = [task, ...subtree(call, task)];
  const linked = moved.flatMap((row) => linkedTo(data, row));
  for (const record of isLeaving ? linked : []) {
    refuseMoving(call, record);
    refuseTaking(call, record, project.id);
  }
  for (const record of linked) touch<LinkedContent>(call, record, place, null);
  for (const row of moved.slice(1)) touch(call, row, place, null);
  return revise(call, task, { ...place, parentId, order: null }, 'transferred');
}

function moveLinked(call: Call, record: LinkedContent, target: Target): LinkedContent {
  const place = placeToCreateIn(call, target);
  const isThere =
    place.workspaceId === record.workspaceId &&
    place.projectId === record.projectId &&
    place.taskId === record.taskId;
  return isThere ? record : revise(call, record, moveTo(call, record, place), 'transferred');
}
