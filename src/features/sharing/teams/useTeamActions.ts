/*
 * Keeps which editor and which teams are open on the teams tab, and turns its buttons into server
 * calls. Opening an editor stores the same starting rights as `before` and `keys`; the user then
 * changes only `keys`. Saving for a team or member that already has access reads their rights
 * again and lays the edit over them. The calls that change something go through `run`, which
 * resets the tab once they succeed.
 */
import { useState } from 'react';
import { api } from '@/data/api';
import { patiently } from '@/data/connection/patiently';
import { withOwnChanges } from '@/data/own-changes';
import type { Id, ResourceAction, ResourceType } from '@/data/records';
import { type TextKey, useTranslation } from '@/i18n';
import { availablePermissions, type RightsEdit, startingKeys } from '../permissions';
import { useShare } from '../ShareContext';
import type { TeamRow } from './team-rows';

type Editor = RightsEdit & { teamId: Id; userId?: Id };
/**
 * Stands in while no editor is open, so that `before` and `keys` can be read without a check.
 */
const CLOSED: RightsEdit = { before: [], keys: ['view'] };

/** The one open editor, and the actions of the teams tab. */
export function useTeamActions() {
  const { t } = useTranslation();
  const { setup, actions, confirm } = useShare();
  const [type, id] = [setup.type as ResourceType, setup.id as string];
  const offered = availablePermissions(type, setup.own);
  const [editor, setEditor] = useState<Editor | null>(null);
  const { before, keys } = editor ?? CLOSED;
  /** The teams whose members are shown. */
  const [expanded, setExpanded] = useState<readonly Id[]>([]);
  // Without a `userId` this asks for the team's own editor, and is false while a member's is open.
  const isOpen = (teamId: Id, userId?: Id) => editor?.teamId === teamId && editor.userId === userId;

  async function run(work: () => Promise<unknown>, message: TextKey) {
    // After a failure the editor stays open with what was chosen, so the user can try again.
    if (!(await actions.mutate(work, t(message)))) return;
    setEditor(null);
    setExpanded([]);
  }

  /** The rights that a team, or one of its members, holds now, with what was edited. */
  async function readEdited(teamId: Id, userId?: Id): Promise<ResourceAction[]> {
    const { shares } = await patiently(() => api.getTeamShares(type, id));
    const team = shares?.find((share) => share.teamId === teamId);
    // A member's rights are taken from their own entry, not from the team's. If the team or member
    // is no longer there, the edit starts from an empty list.
    const holder = userId ? team?.members?.find((member) => member.userId === userId) : team;
    return withOwnChanges(before, keys, holder?.actions ?? []);
  }

  return {
    offered,
    keys,
    // Does nothing when no editor is open.
    setKeys: (chosen: ResourceAction[]) => editor && setEditor({ ...editor, keys: chosen }),
    isOpen,
    isExpanded: (teamId: Id) => expanded.includes(teamId),
    toggleExpanded: (teamId: Id) =>
      setExpanded(expanded.includes(teamId) ? expanded.filter((id) => id !== teamId) : [...expanded, teamId]),
    isBusy: actions.busy !== null,
    close: () => setEditor(null),
    openEditor(teamId: Id, userId?: Id, held: readonly ResourceAction[] = []) {
      // Held rights that aren't offered stay out of the edit: with "view" and "edit" offered and
      // "edit" and "assign" held, it starts with "view" and "edit".
      const keys = startingKeys(offered, held);
      // Asking for the editor that is already open closes it and drops its changes.
      setEditor(isOpen(teamId, userId) ? null : { teamId, userId, before: keys, keys });
    },
    // Only an existing share has rights to merge with. A new one gets `keys` just as chosen.
    saveTeam: ({ id: teamId, share }: TeamRow) =>
      share
        ? run(
            async () => api.updateTeamShare(type, id, teamId, await readEdited(teamId)),
            'resourceShare.success.permissionsUpdated',
          )
        : run(() => api.shareWithTeams(type, id, [teamId], keys), 'teamShare.success.shared'),
    saveMember: (teamId: Id, userId: Id) =>
      run(
        async () => api.setTeamMemberOverride(type, id, teamId, userId, await readEdited(teamId, userId)),
        'teamShare.success.overrideSaved',
      ),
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
