import type { FriendRequest, Invitation, InvitationsOverview } from '@/data/api';
import type { Id } from '@/data/records';

export type WorkspaceInvitationGroup = NonNullable<InvitationsOverview['workspaceGroups']>[number];

/** The invitations that concern the user. */
export type Held = {
  friendRequests: FriendRequest[];
  /** Sent ones, by workspace. */
  workspaceGroups: WorkspaceInvitationGroup[];
  receivedToWorkspaces: Invitation[];
  receivedToContent: Invitation[];
  sentToContent: Invitation[];
  needsVerification: boolean;
};

export const NOTHING: Held = {
  friendRequests: [],
  workspaceGroups: [],
  receivedToWorkspaces: [],
  receivedToContent: [],
  sentToContent: [],
  needsVerification: false,
};

/** In the user's own lists invitations go by this id. */
export const ownInvitationId = ({ invitationId, id, _id }: Partial<Invitation>): Id =>
  String(invitationId || id || _id || '');

/** Each invitation once, as it first occurs. */
export function mergeInvitations(lists: readonly unknown[]): Invitation[] {
  const found = new Map<Id, Invitation>();
  for (const invitation of lists.filter(Array.isArray).flat() as Invitation[]) {
    const id = ownInvitationId(invitation);
    if (id && !found.has(id)) found.set(id, invitation);
  }
  return [...found.values()];
}

export type OwnInvitations = Invitation[] | { received?: Invitation[] };

/** What is known after a load. What could not be read stays as it was. */
export function takeIn(
  held: Held,
  overview: InvitationsOverview | null,
  own: OwnInvitations | null,
  answered: ReadonlySet<Id>,
): Held {
  const received = mergeInvitations([
    overview?.workspaceInvitations?.received,
    overview?.receivedWorkspaceInvitations,
    Array.isArray(own) ? own : own?.received,
  ]).filter(({ status }) => status === 'pending' || status === 'accepted');
  if (!overview) return { ...held, receivedToWorkspaces: received };
  const { sentFriendRequests = [], workspaceGroups = [], resourceInvitations } = overview;
  return {
    friendRequests: sentFriendRequests.filter((request) => request.user),
    workspaceGroups: workspaceGroups.filter(({ invitations }) => invitations?.length > 0),
    receivedToWorkspaces: received,
    receivedToContent: (resourceInvitations?.received ?? []).filter(
      (invitation) => !answered.has(ownInvitationId(invitation)),
    ),
    sentToContent: resourceInvitations?.sent ?? [],
    needsVerification: !!resourceInvitations?.emailVerificationRequired,
  };
}
