/*
 * Reads tasks and changes them in three ways. Creating and reviewing go through `sendOnce`, so
 * that a retry keeps its key. Edits, deletions and new orders go through `sendInTurn`, with one
 * turn for each task or, for an order, for each project and parent. Quick edits, archiving and
 * blockers are sent directly and fail without a connection. Several of these share the `TASKS`
 * address, where the method, the `id` in the body and sometimes an `action` make the difference.
 */
import { now } from '@/platform/clock';
import type { ChecklistItem, Id, Project, Task } from '../records';
import {
  dataOrBody,
  type Fields,
  get,
  KEEP_CACHE,
  type LookUp,
  lookUp,
  type Ok,
  ONLINE_ONLY,
  path,
  QUIET,
  type Saving,
  send,
  sendInTurn,
  turnOf,
  UNMERGED,
} from './call';
import { contentRead, TASKS } from './creations';
import { sendOnce } from './send-once';

/**
 * Reports the tasks to `contentRead` under their project before the caller gets them. A failed
 * read throws first, so nothing is reported then.
 */
export async function getTasks(projectId: Id, options?: LookUp): Promise<Task[]> {
  const tasks = await get<Task[]>(path`/api/tasks?projectId=${projectId}`, lookUp(options));
  contentRead({ tasksByProject: { [projectId]: tasks } });
  return tasks;
}

export const getTask = (taskId: Id, options?: LookUp) =>
  get<Task>(path`/api/tasks/${taskId}`, lookUp(options));

/**
 * Only `task` is certain to be there; the rest needs a fallback.
 */
export type TaskDetail = {
  task: Task;
  /** All tasks of its project. */
  tasks?: Task[];
  children?: Task[];
  project?: Pick<Project, '_id' | 'name'>;
};

export const getTaskDetail = (taskId: Id, options?: LookUp) =>
  get(path`/api/tasks/${taskId}/detail`, lookUp(options)).then(dataOrBody<TaskDetail>);

export const getAssignedTasks = () => get<Task[]>('/api/tasks/assigned');

/**
 * The fields are part of what identifies a retry: sent again unchanged after a failure, they keep
 * their key, but with a corrected title they count as a new task.
 */
export const createTask = (fields: Fields) => sendOnce<Task>('POST', TASKS, fields);

/**
 * `id` is optional in the type, yet it names both the record and the turn, so pass it.
 * `deleteTask` uses the same turn, which lines up an edit and a deletion of one task.
 */
export const updateTask = (task: Fields & { id?: Id }, saving?: Saving) =>
  sendInTurn<Task>(turnOf('task', task.id), 'PUT', TASKS, task, saving);

/** Never joins the offline queue: without a connection it fails. */
export const quickUpdateTask = (taskId: Id, fields: Fields) =>
  send<Task>('PUT', TASKS, { id: taskId, ...fields }, ONLINE_ONLY);

/**
 * Differs from `unarchiveTask` in nothing but `action`.
 */
export const archiveTask = (taskId: Id) =>
  send<Task>('PATCH', TASKS, { id: taskId, action: 'archive' }, ONLINE_ONLY);

export const unarchiveTask = (taskId: Id) =>
  send<Task>('PATCH', TASKS, { id: taskId, action: 'unarchive' }, ONLINE_ONLY);

/** For good: tasks have no trash. */
export const deleteTask = (taskId: Id) =>
  sendInTurn<Ok>(turnOf('task', taskId), 'DELETE', TASKS, { id: taskId });

/** `orderedIds` is the whole new order below the parent; `movedId` the task that was dragged. */
export const reorderTasks = (
  projectId: Id,
  parentId: Id | null | undefined,
  orderedIds: Id[],
  movedId?: Id,
) =>
  sendInTurn<Ok>(`${turnOf('taskOrder', projectId)}:${parentId || 'root'}`, 'POST', '/api/tasks/reorder', {
    projectId,
    parentId: parentId || null,
    orderedIds,
    movedId,
  });

export type ReviewAction = 'submit' | 'approve' | 'request_changes';
export type ItemToRevise = { checklistId: Id; itemId: Id };
export type Review = {
  action: ReviewAction;
  note?: string;
  /** Tells what the user saw from what others have made of it since, as the length of its review history: see `sendOnce`. */
  revision?: number;
};

/**
 * Empty `items` are left out of the body, so an empty array makes the same request as none.
 * `revision` isn't sent: `sendOnce` takes it out and uses it to tell requests apart. Two equal
 * notes with revisions 2 and 3 therefore get different keys.
 */
export const reviewTask = (
  taskId: Id,
  { action, note = '', items, revision }: Review & { items?: readonly ItemToRevise[] },
) =>
  sendOnce<Task & { revisedItems?: ItemToRevise[] }>(
    'POST',
    path`/api/tasks/${taskId}/review`,
    { action, note, ...(items?.length ? { items } : {}) },
    { ...ONLINE_ONLY, revision },
  );

/**
 * Holds what an `ItemToRevise` needs: the checklist's `_id` becomes its `checklistId`, the item's
 * `_id` its `itemId`.
 */
export type TaskReviewItems = {
  checklists: { _id: Id; fileName: string; items: Pick<ChecklistItem, '_id' | 'text' | 'done'>[] }[];
};

/**
 * `_fresh` changes with the clock, so the address differs from that of an earlier read and an
 * answer stored for that one doesn't match.
 */
export const getTaskReviewItems = (taskId: Id) =>
  get<TaskReviewItems>(path`/api/tasks/${taskId}/review?_fresh=${now()}`, {
    ...UNMERGED,
    ...QUIET,
    ...KEEP_CACHE,
  });

/**
 * `extraDays` is sent only if it is neither null nor 0, whereas `note` is sent even when empty.
 * `extend` with 3 days gives `{ action: 'extend', note: '', extraDays: 3 }`.
 */
export const taskBlocker = (
  taskId: Id,
  action: 'block' | 'extend' | 'resolve',
  { note = '', extraDays }: { note?: string; extraDays?: number | null } = {},
) =>
  send<Task>(
    'POST',
    path`/api/tasks/${taskId}/blocker`,
    { action, note, ...(extraDays ? { extraDays } : {}) },
    ONLINE_ONLY,
  );
