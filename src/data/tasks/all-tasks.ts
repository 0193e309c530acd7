import type { AppData } from '../app-data';
import { referenceId } from '../identity';
import type { Id, Task } from '../records';
import { awayWithProject } from './away';

/**
 * Every task once, without archived ones and those whose project is in the archive or the trash. One that is both
 * assigned and in its project's list keeps the place of its first copy, and has the fields of its last.
 */
export function allTasks(data: AppData, { assignedFirst = false } = {}): Task[] {
  const listed = Object.entries(data.tasksByProject).flatMap(([projectId, tasks]) =>
    tasks.map((task) => ({ ...task, projectId: task.projectId || projectId })),
  );
  const tasks = new Map<Id, Task>();
  const add = (task: Task) => {
    const earlier = tasks.get(referenceId(task));
    const isDeleted = earlier?.isDeleted || task.isDeleted;
    tasks.set(referenceId(task), { ...earlier, ...task, isDeleted });
  };
  const lists = [listed, data.assignedTasks];
  for (const list of assignedFirst ? lists.reverse() : lists) list.forEach(add);
  const isAway = awayWithProject(data);
  const isArchived = (task: Task) => task.isArchived || String(task.status) === 'archived';
  return [...tasks.values()].filter((task) => !isArchived(task) && !isAway(task));
}
