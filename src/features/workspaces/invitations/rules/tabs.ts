import type { Invitation } from '@/data/api';
import type { Id } from '@/data/records';
import type { Held, WorkspaceInvitationGroup } from './held';
import {
  acceptedByOther,
  acceptedToContent,
  acceptedToWorkspace,
  type Row,
  receivedToContent,
  receivedToWorkspace,
  sentFriendRequest,
  sentToContent,
  sentToWorkspace,
} from './rows';

export const INVITATION_TABS = [
  { key: 'received', label: 'Bana gelenler', empty: 'Size gelen bekleyen davet yok.' },
  { key: 'sent', label: 'Gönderdiklerim', empty: 'Gönderdiğiniz bekleyen davet yok.' },
  { key: 'accepted', label: 'Kabul edilenler', empty: 'Kabul edilmiş davet yok.' },
] as const;

export type InvitationTab = (typeof INVITATION_TABS)[number]['key'];

type GroupIcon =
  | 'layers-outline'
  | 'document-outline'
  | 'mail-unread-outline'
  | 'person-outline'
  | 'mail-open-outline'
  | 'paper-plane-outline';

export type Group = {
  key: string;
  icon: GroupIcon;
  title: string;
  subtitle: string;
  /** The heading opens the settings of this workspace. */
  workspaceId?: Id;
  data: Row[];
};

const isPending = ({ status }: Invitation) => status === 'pending';
const isAccepted = ({ status }: Invitation) => status === 'accepted';
const isOpen = (invitation: Invitation) => !isAccepted(invitation);
const nameOf = ({ workspace }: WorkspaceInvitationGroup) =>
  workspace?.name || workspace?.label || 'Workspace';

/** `counted` is the text after the number of rows. Without rows there is no group. */
function group(key: string, icon: GroupIcon, title: string, counted: string, data: Row[]): Group[] {
  return data.length > 0 ? [{ key, icon, title, subtitle: `${data.length} ${counted}`, data }] : [];
}

const received = (held: Held): Group[] => [
  ...group(
    'workspaces',
    'layers-outline',
    'Workspace davetleri',
    'bekleyen davet',
    held.receivedToWorkspaces.filter(isPending).map(receivedToWorkspace),
  ),
  ...group(
    'content',
    'mail-unread-outline',
    'İçerik davetleri',
    'kaynak paylaşım daveti',
    held.receivedToContent.filter(isPending).map(receivedToContent),
  ),
];

const sent = (held: Held): Group[] => [
  ...group(
    'friends',
    'person-outline',
    'Arkadaşlık istekleri',
    'bekleyen istek',
    held.friendRequests.map(sentFriendRequest),
  ),
  ...held.workspaceGroups.flatMap((entry) => {
    const { workspaceId, invitations } = entry;
    const rows = invitations.filter(isOpen).map((invitation) => sentToWorkspace(invitation, workspaceId));
    return group(`workspace:${workspaceId}`, 'layers-outline', nameOf(entry), 'workspace daveti', rows).map(
      (made) => ({ ...made, workspaceId }),
    );
  }),
  ...contentByWorkspace(held.sentToContent),
];

/**
 * Groups the open invitations by workspace, in the order in which the workspaces first appear in the list.
 * Accepted invitations aren't shown, but their place in the list counts too.
 */
function contentByWorkspace(invitations: readonly Invitation[]): Group[] {
  const byWorkspace = new Map<Id, Invitation[]>();
  for (const invitation of invitations) {
    const id = invitation.workspace?.id || 'personal';
    byWorkspace.set(id, [...(byWorkspace.get(id) ?? []), invitation]);
  }
  return [...byWorkspace].flatMap(([id, all]) => {
    const open = all.filter(isOpen);
    const workspace = open[0]?.workspace;
    const icon = workspace ? 'layers-outline' : 'document-outline';
    const title = workspace?.name || 'Kişisel içerikler';
    return group(`content:${id}`, icon, title, 'içerik daveti', open.map(sentToContent));
  });
}

const accepted = (held: Held): Group[] => [
  ...group('accepted', 'mail-open-outline', 'Kabul ettiklerim', 'davet', [
    ...held.receivedToWorkspaces.filter(isAccepted).map(acceptedToWorkspace),
    ...held.receivedToContent.filter(isAccepted).map(acceptedToContent),
  ]),
  ...group('accepted-sent', 'paper-plane-outline', 'Kabul edilen davetlerim', 'davet', [
    ...held.workspaceGroups.flatMap((entry) =>
      entry.invitations.filter(isAccepted).map((invitation) => acceptedByOther(invitation, nameOf(entry))),
    ),
    ...held.sentToContent.filter(isAccepted).map((invitation) => acceptedByOther(invitation)),
  ]),
];

const countRows = (groups: readonly Group[]) => groups.reduce((sum, { data }) => sum + data.length, 0);

/** Everything that the page shows of the invitations. */
export function tabsOf(held: Held) {
  const groups = { received: received(held), sent: sent(held), accepted: accepted(held) };
  const counts = {
    received: countRows(groups.received),
    sent: countRows(groups.sent),
    accepted: countRows(groups.accepted),
  };
  const pendingSent = [
    ...held.workspaceGroups.flatMap(({ invitations }) => invitations),
    ...held.sentToContent,
  ].filter(isPending).length;
  return {
    groups,
    counts,
    pending: counts.received + held.friendRequests.length + pendingSent,
    total: counts.received + counts.sent + counts.accepted,
  };
}
