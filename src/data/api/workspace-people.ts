/*
 * Manages who belongs to a workspace, through its members, teams and invitations. Creating a team,
 * revoking an invitation and answering one go through `sendOnce`, so that an unchanged retry keeps
 * its key; the other writes use `send`. Changes to a team or its members yield the team as it is
 * afterwards, except for its deletion. Discarding a typed team or deleting an existing one also
 * forgets the keys kept for creating teams in that workspace.
 */
import type { RequestOptions } from '../http';
import type { Id, Person, WorkspaceRole } from '../records';
import {
  dataOr,
  dataOrBody,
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
import type { Invitation } from './people';
import { forgetKeys, sendOnce } from './send-once';

/**
 * Has an `_id` of its own beside `userId`. Changing and removing a member take the `userId`, so
 * don't pass `_id` there.
 */
export type WorkspaceMember = { _id: Id; userId: Id; user?: Person; role: WorkspaceRole; status?: string };
export type WorkspaceInvitation = Invitation;

export const getWorkspaceMembers = (workspaceId: Id) =>
  get(path`/api/workspaces/${workspaceId}/members`, { ...QUIET, ...KEEP_CACHE }).then(
    dataOr<WorkspaceMember[]>([]),
  );

/**
 * Yields only an `Ok`, so the caller must put the new role into its own list or read the members
 * again.
 */
export const updateWorkspaceMember = (workspaceId: Id, userId: Id, fields: { role: WorkspaceRole }) =>
  send('PATCH', path`/api/workspaces/${workspaceId}/members/${userId}`, fields).then(dataOrBody<Ok>);

export const removeWorkspaceMember = (workspaceId: Id, userId: Id) =>
  send('DELETE', path`/api/workspaces/${workspaceId}/members/${userId}`).then(dataOrBody<Ok>);

export type TeamRole = 'lead' | 'member';
/**
 * `memberCount` and `members` are both optional, so neither can be relied on alone for the size of
 * a team.
 */
export type WorkspaceTeam = {
  id: Id;
  name: string;
  description?: string;
  color?: string;
  memberCount?: number;
  myRole?: TeamRole | null;
  members?: { userId: Id; role: TeamRole; user?: Person }[];
};
export type WorkspaceTeamsData = {
  teams: WorkspaceTeam[];
  canManage?: boolean;
  candidates?: { userId: Id; user?: Person }[];
};
type TeamFields = { name?: string; description?: string; color?: string };

/**
 * `sharing.ts` has an equal constant of its own, so a change here doesn't reach the team shares.
 */
const TEAM_WRITE = { ...ONLINE_ONLY, ...KEEP_CACHE };
const team = dataOrBody<WorkspaceTeam>;

export const getWorkspaceTeams = (workspaceId: Id) =>
  get(path`/api/workspaces/${workspaceId}/teams`, { ...UNMERGED, ...KEEP_CACHE }).then(
    dataOrBody<WorkspaceTeamsData>,
  );

/**
 * `sendOnce` files its keys by address. Creating a team and forgetting its keys must therefore
 * build the very same string, or nothing would be forgotten.
 */
const teamsOf = (workspaceId: Id) => path`/api/workspaces/${workspaceId}/teams`;

/**
 * After a lost answer, the same fields sent again keep their key and so don't ask for a second
 * team.
 */
export const createWorkspaceTeam = (workspaceId: Id, fields: TeamFields) =>
  sendOnce('POST', teamsOf(workspaceId), fields, TEAM_WRITE).then(team);

/** Call this when a new team is discarded: from now on, the same fields mean another one. */
export const forgetTypedTeam = (workspaceId: Id) => forgetKeys(teamsOf(workspaceId));

export const updateWorkspaceTeam = (workspaceId: Id, teamId: Id, fields: TeamFields) =>
  send('PATCH', path`/api/workspaces/${workspaceId}/teams/${teamId}`, fields, TEAM_WRITE).then(team);

export function deleteWorkspaceTeam(workspaceId: Id, teamId: Id) {
  // Suppose the answer to creating a team got lost, and the team is then found in the list and
  // deleted. Without this line, creating it again with the same fields would reuse the old key and
  // pass for a retry. It covers every team typed for this workspace, and it takes effect even if
  // the deletion fails.
  forgetKeys(teamsOf(workspaceId));
  return send('DELETE', path`/api/workspaces/${workspaceId}/teams/${teamId}`, undefined, TEAM_WRITE).then(
    dataOrBody<Ok>,
  );
}

/**
 * One role applies to all of `userIds`, so adding a lead together with plain members takes two
 * calls.
 */
export const addWorkspaceTeamMembers = (
  workspaceId: Id,
  teamId: Id,
  userIds: Id[],
  role: TeamRole = 'member',
) =>
  send(
    'POST',
    path`/api/workspaces/${workspaceId}/teams/${teamId}/members`,
    { userIds, role },
    TEAM_WRITE,
  ).then(team);

export const updateWorkspaceTeamMember = (workspaceId: Id, teamId: Id, userId: Id, role: TeamRole) =>
  send(
    'PATCH',
    path`/api/workspaces/${workspaceId}/teams/${teamId}/members/${userId}`,
    { role },
    TEAM_WRITE,
  ).then(team);

/**
 * Ends the membership in this team only; `removeWorkspaceMember` is the one for the workspace.
 */
export const removeWorkspaceTeamMember = (workspaceId: Id, teamId: Id, userId: Id) =>
  send(
    'DELETE',
    path`/api/workspaces/${workspaceId}/teams/${teamId}/members/${userId}`,
    undefined,
    TEAM_WRITE,
  ).then(team);

const invitation = dataOrBody<WorkspaceInvitation>;

/**
 * Hands its options to `get` as they are, without the `lookUp` step that other reads use.
 */
export const getWorkspaceInvitations = (workspaceId: Id, options: RequestOptions = {}) =>
  get(path`/api/workspaces/${workspaceId}/invitations`, options).then(dataOr<WorkspaceInvitation[]>([]));

export const createWorkspaceInvitation = (workspaceId: Id, fields: { email: string; role: WorkspaceRole }) =>
  send('POST', path`/api/workspaces/${workspaceId}/invitations`, fields).then(invitation);

/**
 * A PATCH without a body means sending it again; a DELETE to the same address revokes it.
 */
export const resendWorkspaceInvitation = (workspaceId: Id, invitationId: Id) =>
  send('PATCH', path`/api/workspaces/${workspaceId}/invitations/${invitationId}`).then(invitation);

export const revokeWorkspaceInvitation = (workspaceId: Id, invitationId: Id) =>
  sendOnce('DELETE', path`/api/workspaces/${workspaceId}/invitations/${invitationId}`).then(invitation);

/**
 * The caller's options are spread last and win over QUIET.
 */
export const getMyWorkspaceInvitations = (options?: LookUp) =>
  get('/api/me/workspace-invitations', { ...QUIET, ...lookUp(options) }).then(
    dataOrBody<WorkspaceInvitation[]>,
  );

/**
 * The address is the same for all invitations, so the id goes in the body. `sendOnce` compares
 * bodies too, so accepting and then declining the same invitation count as two requests, each with
 * its own key.
 */
export const respondToWorkspaceInvitation = (invitationId: Id, action: 'accept' | 'decline') =>
  sendOnce('PATCH', '/api/me/workspace-invitations', { invitationId, action }, ONLINE_ONLY).then(invitation);
