import { queryString } from '../connection/server-address';
import type { Id, IsoTime, Workspace, WorkspaceRole } from '../records';
import {
  dataOr,
  dataOrBody,
  type Fields,
  get,
  KEEP_CACHE,
  type LookUp,
  lookUp,
  type Ok,
  ONLINE_ONLY,
  path,
  QUIET,
  send,
  UNMERGED,
} from './call';
import { forgetKeys, sendOnce } from './send-once';
import type { WorkspaceInvitation, WorkspaceMember } from './workspace-people';

const WORKSPACES = '/api/workspaces';

export const getWorkspaces = () => get(WORKSPACES).then(dataOr<Workspace[]>([]));

/** One entry of the workspace switcher. */
export type WorkspaceFilter = {
  id?: Id;
  type: 'all' | 'personal' | 'company';
  label: string;
  name?: string;
  workspaceId?: Id;
};

export const getWorkspaceFilters = () => get('/api/me/workspace-filters').then(dataOr<WorkspaceFilter[]>([]));

export type CreatableWorkspace = { _id?: Id; id?: Id; type: Workspace['type']; name: string; label?: string };

/** Where the user may create a resource of the given type. */
export const getCreatableWorkspaces = (resourceType?: string, options?: LookUp) =>
  get(`/api/me/creatable-workspaces${queryString({ resourceType })}`, lookUp(options)).then(
    dataOr<CreatableWorkspace[]>([]),
  );

export const createWorkspace = (fields: { name: string }) =>
  sendOnce('POST', WORKSPACES, fields).then(dataOrBody<Workspace>);

/** Call this when the name of a new workspace is emptied: from now on, the same name means another one. */
export const forgetTypedWorkspace = () => forgetKeys(WORKSPACES);

export const getWorkspace = (workspaceId: Id) =>
  get(path`/api/workspaces/${workspaceId}`).then(dataOrBody<Workspace>);

export type WorkspaceAccess = {
  role: WorkspaceRole;
  canUpdateSettings?: boolean;
  canViewMembers?: boolean;
  canManageMembers?: boolean;
  canManageInvitations?: boolean;
};

export type WorkspaceOverview = {
  detail?: {
    workspace?: Partial<Workspace> & {
      pendingOwnershipTransfer?: { toUserId: Id; expiresAt: IsoTime } | null;
    };
    currentUserAccess?: WorkspaceAccess;
    membership?: { role: WorkspaceRole };
  };
  settings?: { workspace?: { name: string; description?: string }; currentUserAccess?: WorkspaceAccess };
  members?: WorkspaceMember[];
  invitations?: WorkspaceInvitation[];
};

export const getWorkspaceOverview = (workspaceId: Id) =>
  get(path`/api/workspaces/${workspaceId}/overview`).then(dataOrBody<WorkspaceOverview>);

export const updateWorkspace = (workspaceId: Id, fields: { name?: string; description?: string }) =>
  send('PATCH', path`/api/workspaces/${workspaceId}`, fields).then(dataOrBody<Workspace>);

export const getWorkspaceSettings = (workspaceId: Id) =>
  get(path`/api/workspaces/${workspaceId}/settings`).then(dataOrBody<Fields>);

export const updateWorkspaceSettings = (workspaceId: Id, settings: Fields) =>
  send('PATCH', path`/api/workspaces/${workspaceId}/settings`, settings).then(dataOrBody<Fields>);

const DECISIVE = { ...ONLINE_ONLY, ...KEEP_CACHE };

export const requestOwnershipTransfer = (workspaceId: Id, userId: Id) =>
  send('POST', path`/api/workspaces/${workspaceId}/ownership`, { userId }, DECISIVE).then(dataOrBody<Ok>);

export const cancelOwnershipTransfer = (workspaceId: Id) =>
  send('DELETE', path`/api/workspaces/${workspaceId}/ownership`, undefined, DECISIVE).then(dataOrBody<Ok>);

export const acceptOwnershipTransfer = (workspaceId: Id) =>
  send('POST', path`/api/workspaces/${workspaceId}/ownership/accept`, undefined, DECISIVE).then(
    dataOrBody<Ok>,
  );

export const declineOwnershipTransfer = (workspaceId: Id) =>
  send('POST', path`/api/workspaces/${workspaceId}/ownership/decline`, undefined, DECISIVE).then(
    dataOrBody<Ok>,
  );

export type OwnershipOffer = {
  workspaceId: Id;
  workspace: { id: Id; name: string };
  toUserId: Id;
  expiresAt: IsoTime;
};

export const getIncomingOwnershipTransfers = () =>
  get('/api/me/ownership-transfers', { ...UNMERGED, ...QUIET }).then(dataOr<OwnershipOffer[]>([]));

/** `confirmName` is the name as the user typed it. */
export function deleteWorkspace(workspaceId: Id, confirmName: string) {
  forgetKeys(WORKSPACES);
  return send('POST', path`/api/workspaces/${workspaceId}/delete`, { confirmName }, DECISIVE).then(
    dataOrBody<Ok>,
  );
}

export const restoreWorkspace = (workspaceId: Id) =>
  send('POST', path`/api/workspaces/${workspaceId}/restore`, undefined, DECISIVE).then(dataOrBody<Workspace>);

export type DeletedWorkspace = { workspaceId: Id; name: string; purgeAfter: IsoTime };

export const getDeletedWorkspaces = () =>
  get('/api/me/deleted-workspaces', UNMERGED).then(dataOr<DeletedWorkspace[]>([]));
