import { referenceId } from '../identity';
import type { Project, Task } from '../records';

type Projects = Record<'projects' | 'archivedProjects' | 'trashProjects', readonly Pick<Project, '_id'>[]>;

const idsOf = (projects: Projects[keyof Projects]) => new Set(projects.map(({ _id }) => String(_id)));

/**
 * Returns a function that says whether a task's project is in the archive or the trash. Where the project lies
 * decides. The server's mark on the task counts only for a project that isn't known: the project may have been
 * archived or restored on this device since.
 */
export function awayWithProject({ projects, archivedProjects, trashProjects }: Projects) {
  const active = idsOf(projects);
  const away = idsOf([...archivedProjects, ...trashProjects]);
  return ({ projectId, isDeleted }: Pick<Task, 'projectId' | 'isDeleted'>): boolean => {
    const id = referenceId(projectId);
    return away.has(id) || (!!isDeleted && !active.has(id));
  };
}
