import type { TFunction } from 'i18next';
import type { AgendaRow } from '../entries/types';

export function titleOf(row: AgendaRow, t: TFunction): string {
  const { resourceType, title, name, fileName } = row;
  const own = { task: title, note: title, project: name || title, checklist: fileName || title };
  return own[resourceType] || t(`calendarPage.untitled.${resourceType}`);
}

export function detailOf(row: AgendaRow, t: TFunction): string {
  const { resourceType, projectName, ownerName, status, items = [] } = row;
  if (resourceType === 'task') {
    return projectName || t(`calendarPage.details.${status === 'done' ? 'completed' : 'openTask'}`);
  }
  if (resourceType === 'project') return ownerName || t('calendarPage.details.openProject');
  if (resourceType === 'note') return ownerName || t('calendarPage.details.openNote');
  const present = items.filter(({ isArchived }) => !isArchived);
  return t('calendarPage.details.checklistProgress', {
    completed: present.filter(({ done }) => done).length,
    total: present.length,
    owner: ownerName ? ` · ${ownerName}` : '',
  });
}

/** The project, and the task in it, that a note or a checklist lies in. */
export function locationOf({ resourceType, projectId, projectName, taskId, taskTitle }: AgendaRow): string {
  const hasLocation = resourceType === 'note' || resourceType === 'checklist';
  if (!hasLocation || !projectId || !projectName) return '';
  return taskId && taskTitle ? `${projectName} › ${taskTitle}` : projectName;
}
