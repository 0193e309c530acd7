import type { AppDataFilter } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Reference, Workspace } from '@/data/records';

/** Links name the personal workspace like this while its id isn't known yet. */
const PERSONAL = 'personal';

/** The id of the workspace that a page shows; "" for the page of all workspaces. */
export function pageWorkspaceId(routeId: string, workspaces: readonly Workspace[]): string {
  if (routeId !== PERSONAL) return routeId;
  return workspaces.find(({ type }) => type === 'personal')?._id ?? PERSONAL;
}

export const isPersonalPage = (workspaceId: string, workspaces: readonly Workspace[]): boolean =>
  workspaceId === PERSONAL ||
  workspaces.some(({ _id, type }) => String(_id) === workspaceId && type === 'personal');

/** Which part of the user's data the page shows. */
export function hubFilter(workspaceId: string): AppDataFilter {
  if (workspaceId === PERSONAL) return { access: 'personal' };
  return workspaceId ? { workspaceId } : { access: 'all' };
}

export const workspaceOf = (record: { workspaceId?: Reference }): string => referenceId(record.workspaceId);
