import type { WorkspaceFilter } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { Reference, Task, Workspace } from '@/data/records';
import { scopedWorkspaceId } from '@/data/workspaces';

type Placed = { workspaceId?: Reference };

/** The part of the data that belongs to the chosen workspace. */
export function applyCurrentScope(data: AppData, filter: WorkspaceFilter, workspaces: Workspace[]): AppData {
  if (filter.type === 'all') return data;
  const wanted = scopedWorkspaceId(filter);
  const companies = new Set(
    workspaces.filter(({ type }) => type === 'company').map(({ _id }) => String(_id)),
  );
  const isHere = ({ workspaceId }: Placed) => {
    const id = referenceId(workspaceId);
    return wanted ? id === wanted : !companies.has(id);
  };

  const { projects, archivedProjects, trashProjects, tasksByProject, reminders } = data;
  const known = new Map(
    [...projects, ...archivedProjects, ...trashProjects].map((one) => [String(one._id), one]),
  );
  const isTaskHere = (task: Task, projectId: string) =>
    isHere(referenceId(task.workspaceId) ? task : (known.get(projectId) ?? task));
  /** A task is left out if it names no workspace, but a project that isn't known here. */
  const isAssignedHere = (task: Task) => {
    const projectId = referenceId(task.projectId);
    const isPlaced = !!referenceId(task.workspaceId) || !projectId || known.has(projectId);
    return isPlaced && isTaskHere(task, projectId);
  };

  return {
    ...data,
    projects: projects.filter(isHere),
    archivedProjects: archivedProjects.filter(isHere),
    trashProjects: trashProjects.filter(isHere),
    notes: data.notes.filter(isHere),
    checklists: data.checklists.filter(isHere),
    tasksByProject: Object.fromEntries(
      Object.entries(tasksByProject).map(([id, tasks]) => [id, tasks.filter((task) => isTaskHere(task, id))]),
    ),
    assignedTasks: data.assignedTasks.filter(isAssignedHere),
    reminders: reminders?.filter(isHere),
  };
}
