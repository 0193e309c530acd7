import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { startOfDay } from '@/ui/calendar-days';
import { spanOf } from './day-indices';
import type { CalendarEntry, DatedTask } from './types';

/**
 * Entries that stand for the open tasks of locked projects, of which nothing but the project's name may be shown.
 * Tasks that share a day are joined, so a project stands on each day once.
 */
export function lockedEntries(tasks: readonly DatedTask[]): CalendarEntry[] {
  const spans = tasks
    .filter(({ status }) => status !== 'done')
    .flatMap((task) => {
      const span = spanOf(task.startDate, task.dueDate);
      return span ? [{ task, from: span[0], to: span[1] }] : [];
    })
    .sort((a, b) => a.from.getTime() - b.from.getTime());

  const entries: CalendarEntry[] = [];
  const last = new Map<Id, CalendarEntry>();
  for (const { task, from, to } of spans) {
    const projectId = referenceId(task.projectId);
    const known = last.get(projectId);
    if (known && startOfDay(from) <= new Date(known.calendarEnd)) {
      if (to > new Date(known.calendarEnd)) known.calendarEnd = to.toISOString();
      continue;
    }
    const { workspaceId, isSharedWorkspace, workspaceName, projectName } = task;
    const entry: CalendarEntry = {
      _id: projectId,
      _calendarKey: `locked-${projectId}`,
      resourceType: 'task',
      isLocked: true,
      name: projectName,
      calendarStart: from.toISOString(),
      calendarEnd: to.toISOString(),
      workspaceId,
      isSharedWorkspace,
      workspaceName,
    };
    last.set(projectId, entry);
    entries.push(entry);
  }
  return entries;
}
