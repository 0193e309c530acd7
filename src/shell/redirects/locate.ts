import { api } from '@/data/api';
import { hydrateAppDataCache, knownProjectId } from '@/data/app-data';
import { openProjectId, referenceId } from '@/data/identity';
import type { Note } from '@/data/records';
import type { AppRoute } from '../app-route';

/** The project screen with the task in focus. Asks the server only if no stored copy contains the task. */
export async function locateTask(taskId: string): Promise<AppRoute> {
  await hydrateAppDataCache({}, { allowStale: true }).catch(() => null);
  const id =
    knownProjectId({ type: 'task', id: taskId }) ||
    referenceId((await api.getTaskDetail(taskId)).task?.projectId);
  if (!id) throw new Error('Görev bulunamadı');
  return { pathname: '/tasks/[id]', params: { id, focus: taskId } };
}

/** The project screen with the item open or, if that project can't be opened, the item's own screen. */
export async function locateResource(type: string, id: string): Promise<AppRoute> {
  const projectId = await openProjectOf(type, id).catch(() => '');
  if (projectId) return { pathname: '/tasks/[id]', params: { id: projectId, resource: `${type}:${id}` } };
  return `${type === 'note' ? '/blank-note' : '/checklist'}?id=${encodeURIComponent(id)}`;
}

async function openProjectOf(type: string, id: string): Promise<string> {
  // The item may be shared without its project. `optional` keeps the stored copies if access is refused.
  const optional = true;
  const item = await (type === 'note'
    ? api.getNote(id, { optional })
    : api.getChecklist(id, { fresh: true, optional }));
  const wrapped = item as (Partial<Note> & { data?: Partial<Note> }) | null;
  const projectId = openProjectId(wrapped?.data ?? wrapped ?? {});
  if (projectId) await api.getProject(projectId, { optional });
  return projectId;
}
