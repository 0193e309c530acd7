import { api } from '@/data/api';
import { openProjectId, referenceId } from '@/data/identity';
import type { Checklist, Id, Note } from '@/data/records';
import { type Breadcrumb, joinPath, nameIn, taskBreadcrumb } from '../rules/breadcrumb';
import type { ThreadRef } from './thread-ref';

/** Where the subject of a thread is. */
export type Source = {
  breadcrumb: Breadcrumb | null;
  /** "" outside any project. */
  projectId: Id;
  projectName: string;
};

// Without `optional`, a refused read deletes the stored copies.
const OPTIONAL = { optional: true };

const NOWHERE: Source = { breadcrumb: null, projectId: '', projectName: '' };

export async function loadSource({ type, id }: ThreadRef): Promise<Source> {
  if (!id || type === 'direct') return NOWHERE;
  if (type === 'task') return sourceOfTask(id);
  if (type === 'checklistItem') return sourceOfItem(id);
  if (type === 'note') {
    const answer = await api.getNote(id, OPTIONAL);
    return sourceOfRecord((answer as { note?: Note }).note ?? answer);
  }
  const answer = await api.getChecklistDetail(id);
  return sourceOfRecord(answer.checklist ?? answer);
}

async function sourceOfTask(taskId: Id): Promise<Source> {
  const detail = await api.getTaskDetail(taskId, OPTIONAL);
  const { task = detail as never, project } = detail;
  const projectId = referenceId(project) || referenceId(task.projectId);
  return {
    breadcrumb: taskBreadcrumb(detail),
    projectId,
    projectName: project?.name || task.projectName || '',
  };
}

async function sourceOfItem(id: Id): Promise<Source> {
  const [checklistId = '', itemId = ''] = id.split(':');
  const { project, task, checklist, viaChecklist } = await api.getChecklistItem(
    checklistId,
    itemId,
    OPTIONAL,
  );
  const label = joinPath([project?.name, task?.title, checklist?.fileName]);
  const projectId = referenceId(project);
  // People who see only the item, or its list without the project, get no link to the project.
  const target = viaChecklist === true && project?.name ? projectId : null;
  return {
    breadcrumb: label ? { label, projectId: target, focusTaskId: referenceId(task) || null } : null,
    projectId,
    projectName: project?.name ?? '',
  };
}

type Placed = Pick<Note | Checklist, 'taskId' | 'projectId' | 'projectName'>;

async function sourceOfRecord(record: Placed): Promise<Source> {
  const projectId = referenceId(record.projectId);
  // Shared without its project. The thread must open all the same.
  if (projectId && !openProjectId(record)) return { ...NOWHERE, projectId };
  const taskId = referenceId(record.taskId);
  if (taskId) return sourceOfTask(taskId);
  if (!projectId) return NOWHERE;
  const known = record.projectName || nameIn(record.projectId);
  const name = known || (await api.getProject(projectId, OPTIONAL).catch(() => null))?.name || '';
  return {
    breadcrumb: name ? { label: name, projectId, focusTaskId: null } : null,
    projectId,
    projectName: name,
  };
}
