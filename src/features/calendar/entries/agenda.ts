import { openProjectId } from '@/data/identity';
import type { AppRoute } from '@/shell/app-route';
import { type DayIndices, keyOfTime } from './day-indices';
import type { AgendaRow } from './types';

/** The rows of a day. Tasks come after all others, and done tasks last. */
export function agendaOf(day: string, indices: DayIndices, showsDone: boolean): AgendaRow[] {
  const tasks = (indices.tasksByDay.get(day) ?? []).map((task) => ({
    ...task,
    resourceType: 'task' as const,
    isStartDay: keyOfTime(task.startDate) === day,
  }));
  return [
    ...(indices.entriesByDay.get(day) ?? []),
    ...tasks.filter(({ status }) => status !== 'done'),
    ...tasks.filter(({ status }) => showsDone && status === 'done'),
  ];
}

export const rowKey = ({ _calendarKey, resourceType, _id }: AgendaRow): string =>
  _calendarKey || `${resourceType}-${_id}`;

/** The screen that a row opens. Notes and checklists of a project open inside the project, if the user can see it. */
export function routeOfRow(row: AgendaRow): AppRoute {
  const { resourceType, _id, projectName } = row;
  if (resourceType === 'project' || row.isLocked) {
    return { pathname: '/tasks/[id]', params: { id: _id, ...(row.name && { name: row.name }) } };
  }
  if (resourceType === 'task') return { pathname: '/task-detail/[taskId]', params: { taskId: _id } };
  const projectId = openProjectId(row);
  if (!projectId) {
    return { pathname: resourceType === 'note' ? '/blank-note' : '/checklist', params: { id: _id } };
  }
  const resource = `${resourceType}:${_id}`;
  return {
    pathname: '/tasks/[id]',
    params: { id: projectId, ...(projectName && { name: projectName }), resource },
  };
}
