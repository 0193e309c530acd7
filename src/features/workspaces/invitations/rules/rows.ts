import type { FriendRequest, Invitation } from '@/data/api';
import { ownEntry } from '@/data/own-entry';
import type { Id } from '@/data/records';
import { ownInvitationId } from './held';

/** Where a row comes from. Only rows that may have actions have a source. */
type RowSource =
  | { kind: 'workspace-received' | 'received' | 'resource'; invitation: Invitation }
  | { kind: 'workspace'; invitation: Invitation; workspaceId: Id }
  | { kind: 'friend'; request: FriendRequest };

export type Row = { key: string; title: string; detail: string; source?: RowSource };

const INVITATION_STATUS_LABELS: Partial<Record<string, string>> = {
  pending: 'Bekliyor',
  accepted: 'Kabul edildi',
  declined: 'Reddedildi',
  revoked: 'İptal edildi',
  expired: 'Süresi doldu',
};

const INVITATION_ROLE_LABELS: Partial<Record<string, string>> = {
  owner: 'Sahip',
  admin: 'Yönetici',
  member: 'Üye',
  viewer: 'Görüntüleyici',
};

const roleLabel = (role = '') => ownEntry(INVITATION_ROLE_LABELS, role) ?? role;
const joined = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' · ');
const inviterOf = ({ inviter }: Invitation) => inviter?.fullName || inviter?.email || '';

/** Adds the status at the end. */
const withStatus = (detail: string, { status }: Invitation) =>
  joined(detail, ownEntry(INVITATION_STATUS_LABELS, status));

const workspaceTitle = ({ workspace }: Invitation) =>
  workspace?.name || workspace?.label || 'Workspace daveti';
const resourceTitle = ({ resource }: Invitation) => resource?.title || 'İçerik daveti';
const resourceName = ({ resource }: Invitation) => resource?.title || resource?.type || 'İçerik';

const keyOf = (kind: string, invitation: Invitation) => `${kind}:${ownInvitationId(invitation)}`;

export const receivedToWorkspace = (invitation: Invitation): Row => ({
  key: keyOf('workspace-received', invitation),
  title: workspaceTitle(invitation),
  detail: withStatus(
    joined(inviterOf(invitation), roleLabel(invitation.role)) || 'Katılım onayı bekliyor',
    invitation,
  ),
  source: { kind: 'workspace-received', invitation },
});

export const receivedToContent = (invitation: Invitation): Row => ({
  key: keyOf('received', invitation),
  title: resourceTitle(invitation),
  detail: withStatus(
    joined(inviterOf(invitation) || 'Bir kullanıcı', invitation.workspace?.name || 'Kişisel'),
    invitation,
  ),
  source: { kind: 'received', invitation },
});

export const sentFriendRequest = (request: FriendRequest): Row => ({
  key: `friend:${request.id}`,
  title: request.user.fullName || 'Kullanıcı',
  detail: request.user.email || 'Bekleyen arkadaşlık isteği',
  source: { kind: 'friend', request },
});

export const sentToWorkspace = (invitation: Invitation, workspaceId: Id): Row => ({
  key: keyOf('workspace', invitation),
  title: invitation.email || 'Davet',
  detail: withStatus(
    joined(roleLabel(invitation.role), invitation.deliveryStatus) || 'Workspace daveti',
    invitation,
  ),
  source: { kind: 'workspace', invitation, workspaceId },
});

export const sentToContent = (invitation: Invitation): Row => ({
  key: keyOf('resource', invitation),
  title: invitation.email || 'Davet',
  detail: withStatus(resourceName(invitation), invitation),
  source: { kind: 'resource', invitation },
});

export const acceptedToWorkspace = (invitation: Invitation): Row => ({
  key: keyOf('workspace-accepted', invitation),
  title: workspaceTitle(invitation),
  detail: withStatus(joined(inviterOf(invitation), 'Workspace'), invitation),
});

export const acceptedToContent = (invitation: Invitation): Row => ({
  key: keyOf('accepted', invitation),
  title: resourceTitle(invitation),
  detail: withStatus(joined(inviterOf(invitation), invitation.workspace?.name || 'Kişisel'), invitation),
});

/** A sent invitation that somebody has accepted. */
export const acceptedByOther = (invitation: Invitation, about = resourceName(invitation)): Row => ({
  key: keyOf('accepted-sent', invitation),
  title: invitation.email || 'Davet',
  detail: withStatus(about, invitation),
});
