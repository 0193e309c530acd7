import type { Right } from '../../access.ts';
import type { ContentKind } from './content.ts';

export type Role = 'owner' | 'admin' | 'member' | 'guest';

export interface Workspace {
  id: string;
  name: string;
  type: 'personal' | 'company';
  description: string;
  ownerId: string;
  createdAt: string;
  updatedAt: string;
  deletedAt: string | null;
  /** The member to whom the owner has offered the workspace, and until when. */
  offer?: { toUserId: string; expiresAt: string } | null;
}

export interface Membership {
  id: string;
  workspaceId: string;
  userId: string;
  role: Role;
  createdAt: string;
}

export interface Team {
  id: string;
  workspaceId: string;
  name: string;
  description: string;
  color: string;
  members: { userId: string; role: 'lead' | 'member' }[];
  createdAt: string;
}

/** Asks whoever has an address to join a workspace, or to take part in one record. */
export interface Invitation {
  id: string;
  email: string;
  inviterId: string;
  about: { kind: 'workspace'; id: string; role: Role } | { kind: ContentKind; id: string; rights: Right[] };
  answer: 'accepted' | 'declined' | 'revoked' | null;
  expiresAt: string;
  createdAt: string;
}

/** Two friends, or a request that waits for the second one. */
export interface Friendship {
  id: string;
  userIds: [from: string, to: string];
  isAccepted: boolean;
  createdAt: string;
}
