/*
 * Maps a record's type to its route, whose parameter is `taskId` for a task and `id` for the rest.
 */
import type { Id } from '@/data/records';
import type { AppRoute } from '@/shell/app-route';

type Target = { type: 'project' | 'note' | 'checklist' | 'task'; id: Id; name?: string };

/** The screen of one record. */
export function routeOf({ type, id, name = '' }: Target): AppRoute {
  // Only a project's route carries the name, which is '' if the caller gives none.
  if (type === 'project') return { pathname: '/tasks/[id]', params: { id, name } };
  if (type === 'task') return { pathname: '/task-detail/[taskId]', params: { taskId: id } };
  return { pathname: type === 'note' ? '/blank-note' : '/checklist', params: { id } };
}
