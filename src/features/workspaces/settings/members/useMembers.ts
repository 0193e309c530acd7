import { useState } from 'react';
import { api, type WorkspaceMember } from '@/data/api';
import type { Id, WorkspaceRole } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useLeaveGoneWorkspace } from '../../parts/useLeaveGoneWorkspace';
import type { ChangeWorkspace } from '../../parts/useWorkspaceChange';
import { memberRowId, memberUserId } from '../rules/overview';

type Options = { workspaceId: Id; userId: Id; change: ChangeWorkspace };

/** What a manager does with the members, one row open at a time. */
export function useMembers({ workspaceId, userId, change }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const leaveGoneWorkspace = useLeaveGoneWorkspace();
  const [expanded, setExpanded] = useState<Id | null>(null);

  const giveRole = (member: WorkspaceMember, role: WorkspaceRole) => {
    setExpanded(null);
    if (role === member.role) return;
    void change({
      call: () => api.updateWorkspaceMember(workspaceId, memberUserId(member), { role }),
      success: t('workspaceSettings.success.roleUpdated'),
    });
  };

  const remove = (member: WorkspaceMember) => {
    const id = memberUserId(member);
    // After leaving, don't read the workspace again: the server refuses, and that deletes stored copies.
    const isSelf = id !== '' && id === userId;
    void change({
      call: () => api.removeWorkspaceMember(workspaceId, id),
      success: t('workspaceSettings.success.memberRemoved'),
      followUp: isSelf ? leaveGoneWorkspace : undefined,
    });
  };

  const askToRemove = (member: WorkspaceMember) => {
    const name = member.user?.fullName || t('workspaceSettings.fallback.user');
    showAlert(t('workspaceSettings.remove.title'), t('workspaceSettings.remove.message', { name }), [
      { text: t('workspaceSettings.actions.cancel'), style: 'cancel' },
      { text: t('workspaceSettings.actions.remove'), style: 'destructive', onPress: () => remove(member) },
    ]);
  };

  const toggle = (member: WorkspaceMember) =>
    setExpanded((id) => (id === memberRowId(member) ? null : memberRowId(member)));

  return {
    isExpanded: (member: WorkspaceMember) => expanded === memberRowId(member),
    /** React Compiler reuses this object when a row opens, so that the other rows aren't drawn again. */
    actions: { toggle, giveRole, askToRemove },
  };
}

export type MemberActions = ReturnType<typeof useMembers>['actions'];
