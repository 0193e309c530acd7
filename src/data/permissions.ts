import type { ResourceAction } from './records';

/** The actions by the names that the server uses. */
export const RESOURCE_ACTIONS = Object.freeze({
  VIEW: 'view',
  EDIT: 'edit',
  DELETE: 'delete',
  SHARE: 'share',
  ASSIGN: 'assign',
  MANAGE_PERMISSIONS: 'manage_permissions',
  COMPLETE_CHECKLIST: 'checklist.complete',
  TRANSFER: 'resource.transfer',
  CREATE_TASK: 'task.create',
} satisfies Record<string, ResourceAction>);

/** The fields of a record that the functions below read. */
export type Permitted = {
  effectivePermissions?: readonly string[] | null;
  accessSource?: string | null;
  limitedContext?: boolean | null;
};
type MaybeRecord = Permitted | null | undefined;

/** False for a record without `effectivePermissions`: nothing is guessed. */
export function hasResourcePermission(record: MaybeRecord, action: ResourceAction): boolean {
  const permissions: unknown = record?.effectivePermissions;
  return Array.isArray(permissions) && permissions.includes(action);
}

/** An empty list is metadata too: it grants nothing. */
export const hasPermissionMetadata = (record: MaybeRecord): boolean =>
  Array.isArray(record?.effectivePermissions);

const grants = (action: ResourceAction) => (record: MaybeRecord) => hasResourcePermission(record, action);

export const canViewResource = grants(RESOURCE_ACTIONS.VIEW);
export const canEditResource = grants(RESOURCE_ACTIONS.EDIT);
export const canDeleteResource = grants(RESOURCE_ACTIONS.DELETE);
export const canAssignResource = grants(RESOURCE_ACTIONS.ASSIGN);
export const canShareResource = grants(RESOURCE_ACTIONS.SHARE);
export const canManageResourcePermissions = grants(RESOURCE_ACTIONS.MANAGE_PERMISSIONS);
export const canCompleteChecklist = grants(RESOURCE_ACTIONS.COMPLETE_CHECKLIST);
export const canTransferResource = grants(RESOURCE_ACTIONS.TRANSFER);

export const canMutateChecklistItems = (record: MaybeRecord): boolean =>
  canEditResource(record) || canCompleteChecklist(record);

// The same operations under the names that the task screens use.
export const canEditTaskContent = canEditResource;
export const canAssignTask = canAssignResource;
export const canDeleteTask = canDeleteResource;

/** Somebody who is only assigned to a task may work on it, but not rename it. */
export const canEditTaskTitle = (task: MaybeRecord): boolean =>
  canEditResource(task) && task?.accessSource !== 'task_assignment';

/** A project of which the user sees only parts gives no right over its tasks as a whole. */
const grantsOverTasks = (action: ResourceAction) => (project: MaybeRecord) =>
  !project?.limitedContext && hasResourcePermission(project, action);

export const canCreateProjectTasks = grantsOverTasks(RESOURCE_ACTIONS.CREATE_TASK);
export const canAdministerProjectTasks = grantsOverTasks(RESOURCE_ACTIONS.MANAGE_PERMISSIONS);
