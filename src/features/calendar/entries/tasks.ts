import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { Id, Reference, Task } from '@/data/records';
import { allTasks } from '@/data/tasks';
import type { DatedTask, Place } from './types';

/** Some answers contain the project itself, in `project` or in place of its id in `projectId`. */
type SentTask = Task & { project?: { name?: string } | null };

const nameOf = ({ projectId, project, projectName }: SentTask): string | undefined =>
  (projectId as { name?: string } | null)?.name || project?.name || projectName;

type PlaceOf = (record: { workspaceId?: Reference }) => Place;

/** All tasks, with the names of their projects and workspaces. */
export function tasksOf(data: AppData, placeOf: PlaceOf, unnamedProject: string): Map<Id, DatedTask> {
  const { projects, assignedTasks } = data;
  const known = new Map(projects.map((project) => [String(project._id), project]));
  const names = new Map(projects.map(({ _id, name }) => [String(_id), name]));
  for (const task of assignedTasks) {
    const [id, name] = [referenceId(task.projectId), nameOf(task)];
    if (id && name) names.set(id, name);
  }
  const assigned = new Set(assignedTasks.map(referenceId));
  const placed = (task: Task): DatedTask => {
    const projectId = referenceId(task.projectId);
    const otherwise = assigned.has(referenceId(task)) ? unnamedProject : undefined;
    return {
      ...task,
      projectName: names.get(projectId) || nameOf(task) || otherwise,
      ...placeOf(referenceId(task.workspaceId) ? task : (known.get(projectId) ?? task)),
    };
  };
  return new Map(allTasks(data).map((task) => [referenceId(task), placed(task)]));
}
