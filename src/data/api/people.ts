/*
 * Handles invitations to shared resources, friend requests and friends, and looks up users. A
 * friend request is sent to an email address; accepting, declining or cancelling it then takes the
 * id of the request, while removing a friend or reading what is shared takes the id of the user.
 * Answers to invitations and requests go through `sendOnce`, but a new request and a removal
 * through plain `send`. Most lists are read with `dataOr`, so an answer without `data` counts as
 * empty.
 */
import { queryString } from '../connection/server-address';
import { folded } from '../identity';
import type { Id, IsoTime, Person, ResourceAction, ResourceType, WorkspaceRole } from '../records';
import {
  dataOr,
  dataOrBody,
  get,
  type LookUp,
  lookUp,
  type Ok,
  ONLINE_ONLY,
  path,
  QUIET,
  send,
  UNMERGED,
} from './call';
import { sendOnce } from './send-once';

export type Invitation = {
  _id: Id;
  id?: Id;
  invitationId?: Id;
  invitationType?: string;
  type?: string;
  email?: string;
  role?: WorkspaceRole;
  permissions?: ResourceAction[];
  status: 'pending' | 'accepted' | 'declined' | 'revoked' | 'expired';
  deliveryStatus?: string;
  inviter?: Person;
  workspace?: { id: Id; name: string; label?: string } | null;
  resource?: { id: Id; type: ResourceType; title: string };
  createdAt?: IsoTime;
};

export type ResourceInvitations = {
  received: Invitation[];
  sent: Invitation[];
  emailVerificationRequired?: boolean;
};

export type InvitationsOverview = {
  sentFriendRequests?: FriendRequest[];
  resourceInvitations?: ResourceInvitations;
  workspaceGroups?: {
    workspaceId: Id;
    workspace?: { name: string; label?: string };
    invitations: Invitation[];
  }[];
  /**
   * Received workspace invitations have two places in this answer, here and in the next field.
   * Both are optional, so neither can be relied on alone.
   */
  workspaceInvitations?: { received?: Invitation[] };
  receivedWorkspaceInvitations?: Invitation[];
};

export const getInvitationsOverview = () =>
  get('/api/me/invitations-overview', QUIET).then(dataOrBody<InvitationsOverview>);

const RESOURCE_INVITATIONS = '/api/me/resource-invitations';
type Reply = 'accept' | 'decline';

/**
 * Both lists are there even if the answer has no `data`, so callers can go through them without a
 * check. A bare `{ received, sent }` would not be recognised, unlike with `dataOrBody`.
 */
export const getMyResourceInvitations = (options?: LookUp) =>
  get(RESOURCE_INVITATIONS, { ...QUIET, ...lookUp(options) }).then(
    dataOr<ResourceInvitations>({ received: [], sent: [] }),
  );

/** The invitation's type may be left out: the second argument is then the reply. */
export function respondToResourceInvitation(
  invitationId: Id,
  ...reply: [action: Reply] | [invitationType: string | undefined, action: Reply]
): Promise<Invitation> {
  // The number of arguments decides, not whether a type is given. ('i1', 'accept') has one after
  // the id, which is the action. ('i1', undefined, 'accept') has two, so the action is still taken
  // from the second place.
  const body =
    reply.length === 1
      ? { invitationId, action: reply[0] }
      : { invitationId, invitationType: reply[0], action: reply[1] };
  return sendOnce('PATCH', RESOURCE_INVITATIONS, body, { ...ONLINE_ONLY, ...QUIET }).then(
    dataOrBody<Invitation>,
  );
}

/**
 * `workspaceId` is split off for the query, and what remains are the options for `lookUp`.
 */
export const getUsers = ({ workspaceId, ...options }: { workspaceId?: Id | null } & LookUp = {}) =>
  get<Person[]>(`/api/users${queryString({ workspaceId })}`, lookUp(options));

export type Friend = { id: Id; user: Person };
export type FriendRequest = { id: Id; user: Person; status: string; createdAt?: IsoTime };

const REQUESTS = '/api/friends/requests';

export const getFriends = (options?: LookUp) =>
  get('/api/friends', lookUp(options)).then(dataOr<Friend[]>([]));
export const getFriendRequests = (options?: LookUp) =>
  get(REQUESTS, lookUp(options)).then(dataOr<FriendRequest[]>([]));
export const getSentFriendRequests = () => get(`${REQUESTS}/sent`).then(dataOr<FriendRequest[]>([]));

/**
 * The email goes through `folded` first, so what is sent may be spelled differently from what was
 * typed.
 */
export const sendFriendRequest = (email = '') =>
  send('POST', REQUESTS, { email: folded(email) }).then(dataOrBody<FriendRequest>);
export const acceptFriendRequest = (requestId: Id) =>
  sendOnce('POST', path`/api/friends/requests/${requestId}/accept`).then(dataOrBody<Ok>);
export const declineFriendRequest = (requestId: Id) =>
  sendOnce('POST', path`/api/friends/requests/${requestId}/decline`).then(dataOrBody<Ok>);
/**
 * Deletes the request itself, whereas accepting and declining post to an address below it.
 */
export const cancelFriendRequest = (requestId: Id) =>
  sendOnce('DELETE', path`/api/friends/requests/${requestId}`).then(dataOrBody<Ok>);

export type FriendSharedContent = {
  projects?: { _id: Id; name: string; workspaceName?: string }[];
  tasks?: { _id: Id; title: string; projectId?: Id; projectName?: string }[];
  notes?: { _id: Id; title: string }[];
  checklists?: { _id: Id; fileName: string }[];
};

/**
 * Null means that the answer had no `data`. An empty object is passed on as it is, so a caller can
 * tell "nothing shared" from "no answer".
 */
export const getSharedWithFriend = (userId: Id) =>
  get(path`/api/friends/${userId}/shared`, UNMERGED).then(dataOr<FriendSharedContent | null>(null));

export const removeFriend = (userId: Id) => send('DELETE', path`/api/friends/${userId}`).then(dataOrBody<Ok>);
