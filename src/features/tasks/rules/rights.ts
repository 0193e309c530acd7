import {
  canAssignResource,
  canAssignTask,
  canDeleteResource,
  canDeleteTask,
  canEditResource,
  canEditTaskContent,
  canManageResourcePermissions,
  canShareResource,
  hasPermissionMetadata,
  type Permitted,
} from '@/data/permissions';

type Project = Permitted | null | undefined;

/** A task without permission data has its project's rights, unless the user sees only some tasks there. */
const withFallback =
  (own: (task: Permitted) => boolean, ofProject: (project: Project) => boolean) =>
  (task: Permitted, project: Project): boolean =>
    own(task) || (!hasPermissionMetadata(task) && !project?.limitedContext && ofProject(project));

export const mayDeleteTask = withFallback(canDeleteTask, canDeleteResource);
/** Decides only whether the row can be swiped. Changes need the task's own right. */
export const mayEditTask = withFallback(canEditTaskContent, canEditResource);

export const mayAssignTask = (task: Permitted, project: Project): boolean =>
  canAssignTask(task) && canAssignResource(project);

export const mayEditProject = (project: Project): boolean =>
  canEditResource(project) && !project?.limitedContext;

/** Whether the project's share sheet can be opened. Each of these rights allows a part of it. */
export const mayOpenSharing = (project: Project): boolean =>
  [canAssignResource, canShareResource, canManageResourcePermissions].some((may) => may(project));
