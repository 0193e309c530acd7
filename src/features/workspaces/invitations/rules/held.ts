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

/** The id of an invitation in the user's own lists. */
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

/** The invitations after a load. Lists that could not be read stay as they were. */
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
