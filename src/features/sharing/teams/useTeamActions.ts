import { useState } from 'react';
import { api } from '@/data/api';
import type { Id, ResourceAction, ResourceType } from '@/data/records';
import { useTranslation } from '@/i18n';
import { availablePermissions, startingKeys } from '../permissions';
import { useShare } from '../ShareContext';
import type { TeamRow } from './team-rows';

type EditorTarget = { teamId: Id; userId?: Id };

/** The one open editor, and the actions of the teams tab. */
export function useTeamActions() {
  const { t } = useTranslation();
  const { setup, actions, confirm } = useShare();
  const [type, id] = [setup.type as ResourceType, setup.id as string];
  const offered = availablePermissions(type, setup.own);
  const [editor, setEditor] = useState<EditorTarget | null>(null);
  const [keys, setKeys] = useState<ResourceAction[]>(['view']);
  /** The teams whose members are shown. */
  const [expanded, setExpanded] = useState<readonly Id[]>([]);
  const isOpen = (teamId: Id, userId?: Id) => editor?.teamId === teamId && editor.userId === userId;

  async function run(work: () => Promise<unknown>, message: string) {
    if (!(await actions.mutate(work, t(message)))) return;
    setEditor(null);
    setExpanded([]);
  }

  return {
    offered,
    keys,
    setKeys,
    isOpen,
    isExpanded: (teamId: Id) => expanded.includes(teamId),
    toggleExpanded: (teamId: Id) =>
      setExpanded(expanded.includes(teamId) ? expanded.filter((id) => id !== teamId) : [...expanded, teamId]),
    isBusy: actions.busy !== null,
    close: () => setEditor(null),
    openEditor(teamId: Id, userId?: Id, held: readonly ResourceAction[] = []) {
      setKeys(startingKeys(offered, held));
      setEditor(isOpen(teamId, userId) ? null : { teamId, userId });
    },
    saveTeam: ({ id: teamId, share }: TeamRow) =>
      share
        ? run(() => api.updateTeamShare(type, id, teamId, keys), 'resourceShare.success.permissionsUpdated')
        : run(() => api.shareWithTeams(type, id, [teamId], keys), 'teamShare.success.shared'),
    saveMember: (teamId: Id, userId: Id) =>
      run(() => api.setTeamMemberOverride(type, id, teamId, userId, keys), 'teamShare.success.overrideSaved'),
    resetMember: (teamId: Id, userId: Id) =>
      run(() => api.removeTeamMemberOverride(type, id, teamId, userId), 'teamShare.success.overrideRemoved'),
    confirmRemove: ({ id: teamId, name }: TeamRow) =>
      confirm(
        t('teamShare.remove.title'),
        t('teamShare.remove.message', { name }),
        t('teamShare.remove.action'),
        () => void run(() => api.removeTeamShare(type, id, teamId), 'teamShare.success.removed'),
      ),
  };
}

export type TeamActions = ReturnType<typeof useTeamActions>;
