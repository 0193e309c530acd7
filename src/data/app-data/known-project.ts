import { referenceId } from '../identity';
import type { Checklist, Id, Note, Task } from '../records';
import { findCachedEntity } from './entities';
import { getAppDataCopies } from './memory';
import type { AppData } from './types';

type Placed = { type: 'task' | 'note' | 'checklist' | 'checklistItem' | 'direct'; id: Id };

/** The project that a record belongs to: "" if to none, undefined if this device doesn't know. */
export function knownProjectId(placed: Placed, copies = getAppDataCopies()): Id | undefined {
  if (placed.type === 'direct') return '';
  // Searches all copies: the current one may be of another workspace.
  return copies.map((content) => projectIn(content, placed)).find((id) => id !== undefined);
}

function projectIn(content: AppData, { type, id }: Placed): Id | undefined {
  if (type === 'task') return projectOfTask(content, id);
  const record =
    type === 'note'
      ? findCachedEntity<Note>('note', id, content)
      : findCachedEntity<Checklist>('checklist', id.split(':')[0]!, content);
  if (!record) return undefined;
  const taskId = referenceId(record.taskId);
  return referenceId(record.projectId) || (taskId ? projectOfTask(content, taskId) : '');
}

function projectOfTask({ tasksByProject, assignedTasks }: AppData, taskId: Id): Id | undefined {
  const isThis = ({ _id }: Task) => _id === taskId;
  const own = Object.entries(tasksByProject).find(([, tasks]) => tasks.some(isThis));
  return own?.[0] ?? (referenceId(assignedTasks.find(isThis)?.projectId) || undefined);
}
