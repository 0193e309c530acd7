/*
 * Stores the ties between people: teams, invitations to a workspace or a single record, and
 * friendships. `plant` calls these once the accounts and workspaces exist.
 */
import type { Env } from '../env.ts';
import { cleanEmail } from '../rules/people/accounts.ts';
import { daysFrom } from '../rules/people/workspaces.ts';
import type { Invitation, Workspace } from '../store/types.ts';
import type { WorkspaceSeed } from './types.ts';

type IdOf = (email: string) => string;

/** The teams of a workspace, and those who are asked to join it. */
export function plantTeams(env: Env, workspace: Workspace, seed: WorkspaceSeed, idOf: IdOf) {
  for (const { members, ...fields } of seed.teams ?? []) {
    // Description and color are defaults that the seed can override; the id and workspace come
    // after its fields and cannot be.
    env.data.teams.put({
      description: '',
      color: '#0ea5e9',
      ...fields,
      id: env.id(),
      workspaceId: workspace.id,
      members: Object.entries(members).map(([email, role]) => ({ userId: idOf(email), role })),
      createdAt: env.stamp(),
    });
  }
  for (const [email, role] of Object.entries(seed.invites ?? {})) {
    plantInvitation(env, email, workspace.ownerId, { kind: 'workspace', id: workspace.id, role });
  }
}

export function plantInvitation(env: Env, email: string, inviterId: string, about: Invitation['about']) {
  // Takes an address, not a user id, so the invited person needs no account. It starts unanswered
  // and gets an expiry of seven days.
  env.data.invitations.put({
    id: env.id(),
    email: cleanEmail(email),
    inviterId,
    about,
    answer: null,
    expiresAt: daysFrom(env, 7),
    createdAt: env.stamp(),
  });
}

export function plantFriendship(env: Env, userIds: [string, string], isAccepted: boolean) {
  // With `isAccepted` false the same row is an open friend request.
  env.data.friendships.put({ id: env.id(), userIds, isAccepted, createdAt: env.stamp() });
}
