import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { Id, Reference, Task } from '@/data/records';
import { awayWithProject } from '@/data/tasks';
import type { DatedTask, Place } from './types';

/** Some answers contain the project itself, in `project` or in place of its id in `projectId`. */
type SentTask = Task & { project?: { name?: string } | null };

const nameOf = ({ projectId, project, projectName }: SentTask): string | undefined =>
  (projectId as { name?: string } | null)?.name || project?.name || projectName;

type PlaceOf = (record: { workspaceId?: Reference }) => Place;

const isPlaced = (record: { workspaceId?: Reference } | undefined) => !!referenceId(record?.workspaceId);

/** Every task once, though it may be in its project's list, among the assigned tasks or in both. */
export function tasksOf(data: AppData, placeOf: PlaceOf, unnamedProject: string): Map<Id, DatedTask> {
  const { projects, archivedProjects, trashProjects, tasksByProject, assignedTasks } = data;
  const known = new Map(
    [...trashProjects, ...archivedProjects, ...projects].map((one) => [String(one._id), one]),
  );
  const names = new Map(projects.map(({ _id, name }) => [String(_id), name]));
  for (const task of assignedTasks) {
    const [id, name] = [referenceId(task.projectId), nameOf(task)];
    if (id && name) names.set(id, name);
  }

  const tasks = new Map<Id, DatedTask>();
  for (const [projectId, listed] of Object.entries(tasksByProject)) {
    for (const task of listed) {
      const place = placeOf(referenceId(task.workspaceId) ? task : (known.get(projectId) ?? task));
      const projectName = names.get(projectId) ?? task.projectName;
      tasks.set(String(task._id), { ...task, projectId: task.projectId || projectId, projectName, ...place });
    }
  }
  for (const task of assignedTasks as SentTask[]) {
    const earlier = tasks.get(String(task._id));
    const projectId = referenceId(task.projectId);
    tasks.set(String(task._id), {
      ...earlier,
      ...task,
      isDeleted: earlier?.isDeleted || task.isDeleted,
      projectName:
        earlier?.projectName ||
        task.projectName ||
        task.project?.name ||
        names.get(projectId) ||
        unnamedProject,
      ...placeOf([task, earlier, known.get(projectId)].find(isPlaced) ?? task),
    });
  }

  const isAway = awayWithProject(data);
  for (const [id, task] of tasks) if (task.isArchived || isAway(task)) tasks.delete(id);
  return tasks;
}
