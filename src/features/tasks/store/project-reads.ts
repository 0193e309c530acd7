import { api } from '@/data/api';
import {
  getAppDataSnapshot,
  hydrateAppDataCache,
  markDataValidated,
  patchCachedProjectTasks,
} from '@/data/app-data';
import { serverIdOf } from '@/data/offline';
import type { Id, Project, Task } from '@/data/records';
import { cacheProject, cacheProjectTasks } from '@/data/resource-caches';
import type { ProjectData } from './changes';
import { applyPendingItems } from './linked-copies';

const isComplete = (task: Task) => Array.isArray(task.linkedNotes) && Array.isArray(task.linkedChecklists);

/**
 * What the phone has of a project. Its rights come apart: they may be out of date, and count only while
 * the server can't be asked. Those of a project in the trash never do, nor those of its tasks.
 */
export async function storedProject(projectId: Id, options?: { allowStale: boolean }) {
  const data = await hydrateAppDataCache({}, options).catch(() => null);
  if (!data) return null;
  const id = serverIdOf(projectId);
  const find = (list: Project[] = []) => list.find(({ _id }) => String(_id) === id);
  const usable = find(data.projects) ?? find(data.archivedProjects);
  const project = usable ?? find(data.trashProjects) ?? null;
  const tasks = data.tasksByProject[id] ?? [];
  if (!project && tasks.length === 0) return null;
  const changed = applyPendingItems({ tasks, project }, data);
  return {
    tasks:
      project && !usable
        ? changed.tasks.map((task) => ({ ...task, effectivePermissions: [] }))
        : changed.tasks,
    project: changed.project && { ...changed.project, effectivePermissions: undefined },
    rights: usable ? { effectivePermissions: usable.effectivePermissions } : null,
    isComplete: tasks.length > 0 && tasks.every(isComplete),
  };
}

/** Asks the server, and keeps its answer for the other screens unless it comes too late. */
export async function fetchProject(projectId: Id, isWanted: () => boolean): Promise<ProjectData> {
  const knownBefore = getAppDataSnapshot();
  const [tasks, project] = await Promise.all([api.getTasks(projectId), api.getProject(projectId)]);
  if (isWanted()) {
    cacheProjectTasks(projectId, tasks);
    cacheProject(project);
    patchCachedProjectTasks(projectId, tasks);
    markDataValidated('tasks');
  }
  // What has left the queue during the read may still be missing from its answers.
  return [knownBefore, getAppDataSnapshot()].reduce<ProjectData>(
    (data, known) => (known ? applyPendingItems(data, known) : data),
    { tasks, project },
  );
}
