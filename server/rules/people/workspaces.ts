import { canManage } from '../../access.ts';
import type { Call } from '../../calls.ts';
import { type Env, secondsIn } from '../../env.ts';
import { forbidden, gone } from '../../refusals.ts';
import type { Workspace } from '../../store/types.ts';
import { hasLostWorkspace, workspaceRevoked } from '../records.ts';

export const daysFrom = (env: Env, days: number, start = env.now()) =>
  new Date(start + days * secondsIn.day * 1000).toISOString();

/** The workspace in the path, for one of its members. */
export function findWorkspace(call: Call): Workspace {
  const { env, viewer, params } = call;
  const workspace = env.data.workspaces.get(params.workspaceId);
  if (!workspace) throw gone('workspace');
  if (viewer.role(workspace.id)) return workspace;
  throw hasLostWorkspace(viewer, workspace.id) ? workspaceRevoked() : forbidden();
}

/** As `findWorkspace`, for its owner and admins. */
export function findToManage(call: Call): Workspace {
  const workspace = findWorkspace(call);
  if (!canManage(call.viewer.role(workspace.id))) throw forbidden();
  return workspace;
}

/** The open offer of ownership. It ends when the person whom it is for leaves the workspace. */
export function offerOf(env: Env, { id, offer }: Workspace) {
  const isOpen = offer && Date.parse(offer.expiresAt) > env.now();
  const isMember = env.data.members.by('workspace', id).some((row) => row.userId === offer?.toUserId);
  return isOpen && isMember ? offer : null;
}

const graceDays = 30;

/** When a deleted workspace is gone for good. */
export const purgeTime = (env: Env, { deletedAt }: Workspace) =>
  daysFrom(env, graceDays, Date.parse(deletedAt ?? ''));

/** A workspace that its owner has deleted and can still have back. */
export const isRestorable = (env: Env, workspace: Workspace) =>
  workspace.deletedAt !== null && Date.parse(purgeTime(env, workspace)) > env.now();
