import { referenceId } from '@/data/identity';
import type { CalendarEntry, DatedTask } from './types';

/**
 * Entries for the open tasks of locked projects, of which nothing but the project's name may be shown. Those of
 * one project have the same key.
 */
export const lockedEntries = (tasks: readonly DatedTask[]): CalendarEntry[] =>
  tasks
    .filter(({ status }) => status !== 'done')
    .map(({ projectId, projectName, startDate, dueDate, ...task }) => ({
      _id: referenceId(projectId),
      _calendarKey: `locked-${referenceId(projectId)}`,
      resourceType: 'task',
      isLocked: true,
      name: projectName,
      calendarStart: startDate || dueDate || '',
      calendarEnd: dueDate || startDate || '',
      workspaceId: task.workspaceId,
      isSharedWorkspace: task.isSharedWorkspace,
      workspaceName: task.workspaceName,
    }));
