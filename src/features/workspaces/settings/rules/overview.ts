import type { WorkspaceAccess, WorkspaceInvitation, WorkspaceMember, WorkspaceOverview } from '@/data/api';
import type { Id } from '@/data/records';

/** What the settings page shows. The device stores a copy of it. */
export type Settings = Required<Pick<WorkspaceOverview, 'members' | 'invitations'>> &
  Pick<WorkspaceOverview, 'detail' | 'settings'>;

const listOf = <T>(value: T[] | undefined): T[] => (Array.isArray(value) ? value.filter(Boolean) : []);

export const settingsOf = ({ detail, settings, members, invitations }: WorkspaceOverview): Settings => ({
  detail,
  settings,
  members: listOf(members),
  invitations: listOf(invitations),
});

/** If the answer says nothing about the user's rights, there are none. */
export const accessOf = ({ detail, settings }: Settings): Partial<WorkspaceAccess> =>
  detail?.currentUserAccess ?? settings?.currentUserAccess ?? {};

export const roleOf = (settings: Settings) => accessOf(settings).role ?? settings.detail?.membership?.role;

export const isCompany = ({ detail }: Settings): boolean => detail?.workspace?.type === 'company';

export type TextField = 'name' | 'description';

export const textIn = ({ detail, settings }: Settings, field: TextField): string =>
  detail?.workspace?.[field] ?? settings?.workspace?.[field] ?? '';

export const pendingInvitations = ({ invitations }: Settings): WorkspaceInvitation[] =>
  invitations.filter((row) => row.status === 'pending');

type Someone = { _id?: Id; id?: Id; userId?: Id };

/** The id of a member's user. Some answers give a whole record in its place. */
export function memberUserId({ user, userId }: Pick<WorkspaceMember, 'user' | 'userId'>): Id {
  const own: Someone = user ?? {};
  const other: Someone = typeof userId === 'object' ? ((userId as Someone | null) ?? {}) : { _id: userId };
  return String(own._id || own.id || own.userId || other._id || '');
}

export const memberRowId = (member: WorkspaceMember): Id => String(member._id || memberUserId(member));
