/*
 * Gives people and teams access to a resource, manages the invitations to it and moves it
 * elsewhere. Shares with people, shares with teams and invitations have addresses of their own,
 * each built from the resource's type and id. The functions for team shares all yield a
 * `TeamShareData`, so the answer to a write can replace the state that was read before. Only the
 * revoking of an invitation goes through `sendOnce`; the other writes use `send` directly.
 */
import type { Id, Person, ResourceAction, ResourceType } from '../records';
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
  send,
  UNMERGED,
} from './call';
import type { Invitation } from './people';
import { sendOnce } from './send-once';
import type { TeamRole, WorkspaceTeam } from './workspace-people';

/**
 * `userId` identifies the share, and updates and removals put it in the address. `user` may be
 * missing, so showing a name needs a fallback.
 */
export type ResourceShare = {
  userId: Id;
  user?: Person;
  permissions: ResourceAction[];
  actions?: ResourceAction[];
};
/**
 * The type accepts a request with neither `userIds` nor `email`, so the caller must see to it that
 * somebody is named.
 */
type ShareRequest = {
  userIds?: Id[];
  email?: string;
  permissions: ResourceAction[];
  selectionWorkspaceId?: Id;
};

export const getResourceShares = (resourceType: ResourceType, resourceId: Id, options?: LookUp) =>
  get(path`/api/resources/${resourceType}/${resourceId}/shares`, lookUp(options)).then(
    dataOr<ResourceShare[]>([]),
  );

/**
 * `notifyRecipients` stands after the spread, so `fields` can't turn it off. In the answer,
 * `shares` and `invitation` are both optional: check which one came.
 */
export const shareResource = (resourceType: ResourceType, resourceId: Id, fields: ShareRequest) =>
  send('POST', path`/api/resources/${resourceType}/${resourceId}/shares`, {
    ...fields,
    notifyRecipients: true,
  }).then(dataOrBody<{ shares?: ResourceShare[]; invitation?: Invitation }>);

/**
 * Unlike `shareResource`, this doesn't ask for the recipient to be notified.
 */
export const updateResourceShare = (
  resourceType: ResourceType,
  resourceId: Id,
  userId: Id,
  permissions: ResourceAction[],
) =>
  send('PATCH', path`/api/resources/${resourceType}/${resourceId}/shares/${userId}`, { permissions }).then(
    dataOrBody<ResourceShare>,
  );

/**
 * Yields no list of the remaining shares, so the caller must drop the entry or read the shares
 * again.
 */
export const removeResourceShare = (resourceType: ResourceType, resourceId: Id, userId: Id) =>
  send('DELETE', path`/api/resources/${resourceType}/${resourceId}/shares/${userId}`).then(dataOrBody<Ok>);

/**
 * Rights stand on two levels, the team's `actions` and those of each member, since
 * `setTeamMemberOverride` can give one member other rights than the team has.
 */
export type TeamShare = {
  teamId: Id;
  team?: { name: string; color?: string };
  actions?: ResourceAction[];
  members?: {
    userId: Id;
    user?: Person;
    role?: TeamRole;
    hasOverride?: boolean;
    actions?: ResourceAction[];
  }[];
};
export type TeamShareData = {
  /** False where the resource can't be shared with teams at all. */
  enabled?: boolean;
  canManage?: boolean;
  teams?: WorkspaceTeam[];
  shares?: TeamShare[];
};

/**
 * Keeps changes to team rights out of the offline queue. KEEP_CACHE is spread last and wins
 * wherever both sets define the same option.
 */
const TEAM_WRITE = { ...ONLINE_ONLY, ...KEEP_CACHE };
const teamShares = dataOrBody<TeamShareData>;

/**
 * The options are fixed here, so a caller can't pass a `LookUp` as with `getResourceShares`.
 */
export const getTeamShares = (resourceType: ResourceType, resourceId: Id) =>
  get(path`/api/resources/${resourceType}/${resourceId}/team-shares`, { ...UNMERGED, ...KEEP_CACHE }).then(
    teamShares,
  );

/**
 * All teams in one call get the same permissions. If two teams may only read and a third may also
 * edit, that takes two calls.
 */
export const shareWithTeams = (
  resourceType: ResourceType,
  resourceId: Id,
  teamIds: Id[],
  permissions: ResourceAction[],
) =>
  send(
    'POST',
    path`/api/resources/${resourceType}/${resourceId}/team-shares`,
    { teamIds, permissions, notifyRecipients: true },
    TEAM_WRITE,
  ).then(teamShares);

/**
 * Changes one team at a time, named in the address, and asks for no notification, unlike
 * `shareWithTeams`.
 */
export const updateTeamShare = (
  resourceType: ResourceType,
  resourceId: Id,
  teamId: Id,
  permissions: ResourceAction[],
) =>
  send(
    'PATCH',
    path`/api/resources/${resourceType}/${resourceId}/team-shares/${teamId}`,
    { permissions },
    TEAM_WRITE,
  ).then(teamShares);

/**
 * `undefined` fills the place of the body. Without it, `TEAM_WRITE` would be sent as the body and
 * its options would have no effect.
 */
export const removeTeamShare = (resourceType: ResourceType, resourceId: Id, teamId: Id) =>
  send(
    'DELETE',
    path`/api/resources/${resourceType}/${resourceId}/team-shares/${teamId}`,
    undefined,
    TEAM_WRITE,
  ).then(teamShares);

/** Gives one member rights of their own in place of the team's. */
export const setTeamMemberOverride = (
  resourceType: ResourceType,
  resourceId: Id,
  teamId: Id,
  userId: Id,
  permissions: ResourceAction[],
) =>
  send(
    'PUT',
    path`/api/resources/${resourceType}/${resourceId}/team-shares/${teamId}/members/${userId}`,
    { permissions },
    TEAM_WRITE,
  ).then(teamShares);

/**
 * Uses the address of `setTeamMemberOverride`, with DELETE in place of PUT. It is aimed at one
 * member's entry, while `removeTeamShare` ends the share of the whole team.
 */
export const removeTeamMemberOverride = (
  resourceType: ResourceType,
  resourceId: Id,
  teamId: Id,
  userId: Id,
) =>
  send(
    'DELETE',
    path`/api/resources/${resourceType}/${resourceId}/team-shares/${teamId}/members/${userId}`,
    undefined,
    TEAM_WRITE,
  ).then(teamShares);

/**
 * Project `p1` gives `/api/projects/p1/invitations`. Any other type keeps its name in the address,
 * which then ends in `share-invitations`. Reading, resending and revoking all build on this, so
 * they can't drift apart.
 */
const invitationsPath = (resourceType: ResourceType, resourceId: Id) =>
  resourceType === 'project'
    ? path`/api/projects/${resourceId}/invitations`
    : path`/api/resources/${resourceType}/${resourceId}/share-invitations`;

export const getShareInvitations = (resourceType: ResourceType, resourceId: Id, options?: LookUp) =>
  get(invitationsPath(resourceType, resourceId), lookUp(options)).then(dataOr<Invitation[]>([]));

/**
 * The suffix has a `path` tag of its own, so that the invitation's id is treated like the other
 * ids in the address.
 */
export const resendShareInvitation = (resourceType: ResourceType, resourceId: Id, invitationId: Id) =>
  send('PATCH', invitationsPath(resourceType, resourceId) + path`/${invitationId}`).then(
    dataOrBody<Invitation>,
  );

/**
 * `sendOnce` files its keys by address, and this one names the invitation. A retry therefore keeps
 * its key, while revoking another invitation gets a different one.
 */
export const revokeShareInvitation = (resourceType: ResourceType, resourceId: Id, invitationId: Id) =>
  sendOnce('DELETE', invitationsPath(resourceType, resourceId) + path`/${invitationId}`).then(
    dataOrBody<Invitation>,
  );

/**
 * The workspace is required even if the goal is a project or task. Aborting the `signal` of
 * `transferResource` ends the wait, but doesn't undo a move that the server has already made.
 */
type TransferTarget = { targetWorkspaceId: Id; targetProjectId?: Id; targetTaskId?: Id };

/** Moves a record to another workspace, project or task, and returns it as it is there. */
export const transferResource = (
  resourceType: ResourceType,
  resourceId: Id,
  target: TransferTarget,
  signal?: AbortSignal,
) =>
  send('POST', path`/api/resources/${resourceType}/${resourceId}/transfer`, target, { signal }).then(
    dataOrBody<{ _id: Id } & Fields>,
  );
