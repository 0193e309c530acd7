import type { Call } from '../calls.ts';
import { linkedTo } from '../records/linked.ts';
import type { Content, LinkedContent, Project, StoredFile, Task } from '../store/types.ts';
import { recordActivity } from './activity.ts';
import { filesOf, removeFiles } from './files.ts';
import { refuseTakenSlot } from './places.ts';
import { revise } from './records.ts';

// Archives, trashes, restores and deletes. Records that are in the wanted state already stay as they are.

export function archive<T extends Content>(call: Call, record: T): T {
  if (record.archivedAt) return record;
  const archivedAt = call.env.stamp();
  if (record.kind === 'task') archiveSubtasks(call, record, record.id, archivedAt);
  return revise(call, record, { archivedAt } as Partial<T>, 'archived');
}

export function unarchive<T extends Content>(call: Call, record: T): T {
  if (!record.archivedAt) return record;
  if (record.kind === 'task') return unarchiveTask(call, record) as T;
  if (record.kind !== 'project') refuseTakenSlot(call, record);
  return revise(call, record, { archivedAt: null } as Partial<T>, 'unarchived');
}

export function trash<T extends Content>(call: Call, record: T): T {
  if (record.deletedAt) return record;
  return revise(call, record, { deletedAt: call.env.stamp() } as Partial<T>, 'trashed');
}

/** What comes out of the trash is active again. */
export function restore<T extends Content>(call: Call, record: T): T {
  if (!record.deletedAt) return record;
  if (record.kind === 'note' || record.kind === 'checklist') refuseTakenSlot(call, record);
  return revise(call, record, { deletedAt: null, archivedAt: null } as Partial<T>, 'restored');
}

export const deleteForever = (call: Call, record: Content) => removeFiles(call, removeRecord(call, record));

/** Deletes a record for good, and returns the files that it leaves: to look for their other places is slow. */
function removeRecord(call: Call, record: Content): StoredFile[] {
  recordActivity(call, 'deleted', null, record);
  if (record.kind === 'project') return deleteProject(call, record);
  return record.kind === 'task' ? deleteTask(call, record) : removeWithThread(call, record);
}

/** Deletes a record with its messages, and returns its files. */
function removeWithThread(call: Call, record: Content): StoredFile[] {
  const { data } = call.env;
  const threads = [`${record.kind}:${record.id}`];
  if (record.kind === 'checklist') {
    for (const item of record.items) threads.push(`checklistItem:${record.id}:${item.id}`);
  }
  for (const thread of threads)
    for (const row of data.comments.by('thread', thread)) data.comments.delete(row.id);
  data.remove(record);
  return filesOf(call, record);
}

function archiveSubtasks(call: Call, parent: Task, archivedWith: string, archivedAt: string) {
  for (const task of call.env.data.tasks.by('parent', parent.id)) {
    if (task.archivedAt) continue;
    revise(call, task, { archivedAt, archivedWith }, null);
    archiveSubtasks(call, task, archivedWith, archivedAt);
  }
}

/** Unarchives a task and the subtasks archived with it. Without an active parent it becomes a top task. */
function unarchiveTask(call: Call, task: Task): Task {
  const { tasks } = call.env.data;
  const parent = tasks.get(task.parentId);
  const parentId = parent && !parent.archivedAt ? parent.id : null;
  // If this task was archived with one above it, so were its subtasks: they all name that one.
  const archivedWith = task.archivedWith ?? task.id;
  for (const subtask of subtree(call, task)) {
    if (subtask.archivedWith === archivedWith)
      revise(call, subtask, { archivedAt: null, archivedWith: null }, null);
  }
  const order = parentId === task.parentId ? task.order : null;
  return revise(call, task, { archivedAt: null, archivedWith: null, parentId, order }, 'unarchived');
}

export function subtree(call: Call, task: Task): Task[] {
  return call.env.data.tasks.by('parent', task.id).flatMap((child) => [child, ...subtree(call, child)]);
}

function deleteProject(call: Call, project: Project): StoredFile[] {
  const { data } = call.env;
  const files = removeTasks(call, data.tasks.by('project', project.id));
  loosen(call, linkedTo(data, project));
  data.remove(project);
  return files;
}

const deleteTask = (call: Call, task: Task) => removeTasks(call, [...subtree(call, task), task]);

const removeTasks = (call: Call, tasks: Task[]): StoredFile[] =>
  tasks.flatMap((task) => {
    loosen(call, linkedTo(call.env.data, task));
    return removeWithThread(call, task);
  });

/** Notes and checklists outlive what they were linked to: they go to the trash, without the link. */
function loosen(call: Call, records: LinkedContent[]) {
  for (const record of records) {
    const deletedAt = record.deletedAt ?? call.env.stamp();
    revise(call, record, { deletedAt, projectId: null, taskId: null, linkOrder: null }, 'trashed');
  }
}
