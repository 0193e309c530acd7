import {
  canAssignResource,
  canAssignTask,
  canDeleteResource,
  canDeleteTask,
  canEditResource,
  canEditTaskContent,
  hasPermissionMetadata,
  type Permitted,
} from '@/data/permissions';

type MaybeRecord = Permitted | null | undefined;
type Right = (record: MaybeRecord) => boolean;

/** A task that tells no rights goes by the project's, unless that is seen in a limited way. */
const orOfProject =
  (ofTask: Right, ofProject: Right) =>
  (task: MaybeRecord, project: MaybeRecord): boolean =>
    ofTask(task) || (!hasPermissionMetadata(task) && !project?.limitedContext && ofProject(project));

export const mayDeleteTask = orOfProject(canDeleteTask, canDeleteResource);
/** Decides only whether a row can be swiped. */
export const mayEditTask = orOfProject(canEditTaskContent, canEditResource);

export const mayAssignTask = (task: MaybeRecord, project: MaybeRecord): boolean =>
  canAssignTask(task) && canAssignResource(project);
