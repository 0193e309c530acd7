import { referenceId } from '../identity';
import type { Reference, Workspace } from '../records';

type Placed = {
  projectId?: Reference;
  projectName?: string | null;
  workspaceId?: Reference;
  type?: string;
};

export const isInsideVisibleProject = (
  resource: Placed | null | undefined,
  projectIds: ReadonlySet<string>,
): boolean => {
  const projectId = referenceId(resource?.projectId);
  return projectId !== '' && projectIds.has(projectId);
};

/** The name of the record's project, or else of its workspace. For a task, it is always the workspace. */
export function resourceScopeLabel(
  resource: Placed | null | undefined,
  workspaces: readonly Workspace[] | null | undefined,
): string | null {
  if (resource?.projectId && resource.projectName && resource.type !== 'task') return resource.projectName;
  const workspaceId = referenceId(resource?.workspaceId);
  if (!workspaceId) return null;
  return workspaces?.find((workspace) => String(workspace._id) === workspaceId)?.name ?? null;
}
