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

/** A task that says nothing of its rights has those of its project, unless that is seen in a limited way. */
const withFallback =
  (own: (task: Permitted) => boolean, ofProject: (project: Project) => boolean) =>
  (task: Permitted, project: Project): boolean =>
    own(task) || (!hasPermissionMetadata(task) && !project?.limitedContext && ofProject(project));

export const mayDeleteTask = withFallback(canDeleteTask, canDeleteResource);
/** Only opens the row's swipe. What changes a task asks for the task's own right. */
export const mayEditTask = withFallback(canEditTaskContent, canEditResource);

export const mayAssignTask = (task: Permitted, project: Project): boolean =>
  canAssignTask(task) && canAssignResource(project);

export const mayEditProject = (project: Project): boolean =>
  canEditResource(project) && !project?.limitedContext;

/** Opens the project's share sheet, in which each right allows its own part. */
export const mayOpenSharing = (project: Project): boolean =>
  [canAssignResource, canShareResource, canManageResourcePermissions].some((may) => may(project));
