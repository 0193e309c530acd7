import { api } from '@/data/api';
import {
  getAppDataSnapshot,
  hydrateAppDataCache,
  markDataValidated,
  patchCachedProjectTasks,
} from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { serverIdOf } from '@/data/offline';
import { ownEntry } from '@/data/own-entry';
import type { Id, Project, Task } from '@/data/records';
import { cacheProject, cacheProjectTasks } from '@/data/resource-caches';
import type { ProjectData } from './changes';
import { addNewItems } from './linked-copies';

const isComplete = (task: Task) => Array.isArray(task.linkedNotes) && Array.isArray(task.linkedChecklists);

/** In the trash, neither a project nor its tasks have any rights. */
export const withoutRights = ({ tasks, project }: ProjectData): ProjectData => ({
  tasks: tasks.map((task) => ({ ...task, effectivePermissions: [] })),
  project: project && { ...project, effectivePermissions: undefined },
});

/** A project of which the user sees only single tasks stands in no list: this is what such a task tells of it. */
const projectAround = (id: Id, { projectName = '', workspaceId, workspaceType }: Task): Project => ({
  _id: id,
  name: projectName,
  workspaceId,
  workspaceType,
  effectivePermissions: ['view'],
  limitedContext: true,
});

/**
 * The stored copy of a project. Its rights are returned separately: they may be out of date, and are used
 * only while the server can't be reached.
 */
export async function storedProject(projectId: Id) {
  const data = await hydrateAppDataCache({}, { allowStale: true }).catch(() => null);
  if (!data) return null;
  const id = serverIdOf(projectId);
  const find = (list: Project[] = []) => list.find(({ _id }) => String(_id) === id);
  const isHere = ({ projectId: of }: Task) => referenceId(of) === id;
  const tasks = ownEntry(data.tasksByProject, id) ?? data.assignedTasks.filter(isHere);
  const listed = find(data.projects) ?? find(data.archivedProjects);
  const trashed = find(data.trashProjects);
  const usable = listed ?? (!trashed && tasks[0] ? projectAround(id, tasks[0]) : undefined);
  const project = usable ?? trashed;
  if (!project) return null;
  const changed = addNewItems({ tasks, project }, data);
  return {
    tasks: usable ? changed.tasks : withoutRights(changed).tasks,
    project: changed.project && { ...changed.project, effectivePermissions: undefined },
    rights: usable ? { effectivePermissions: usable.effectivePermissions } : null,
    isComplete: tasks.length > 0 && tasks.every(isComplete),
  };
}

/** Loads the project from the server. Caches the answer for other screens, unless it comes too late. */
export async function fetchProject(projectId: Id, isWanted: () => boolean): Promise<ProjectData> {
  const { tasks, project } = await api.getOpenProject(projectId);
  if (isWanted()) {
    cacheProjectTasks(projectId, tasks);
    cacheProject(project);
    patchCachedProjectTasks(projectId, tasks);
    markDataValidated('tasks');
  }
  const known = getAppDataSnapshot();
  return known ? addNewItems({ tasks, project }, known) : { tasks, project };
}
