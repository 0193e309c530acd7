import { Pressable, StyleSheet, Text, View } from 'react-native';
import { api, type TeamRole, type WorkspaceTeam } from '@/data/api';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { ChangeWorkspace } from '../parts/useWorkspaceChange';
import { MemberPicker } from './MemberPicker';
import { type Candidate, canRemove, newcomers, type TeamMember } from './rules/people';
import { TeamMemberRow } from './TeamMemberRow';

type Props = {
  workspaceId: Id;
  team: WorkspaceTeam;
  canManage: boolean;
  candidates?: Candidate[];
  isBusy: boolean;
  isPicking: boolean;
  change: ChangeWorkspace;
  onPick: (isPicking: boolean) => void;
  onEdit: () => void;
};

/** What a team is for and who is in it, with what the user may do about it. */
export function TeamPanel(props: Props) {
  const { workspaceId, team, canManage, candidates, isBusy, isPicking, change, onPick, onEdit } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const showAlert = useAppAlert();
  const { members = [] } = team;
  const nameOf = ({ user }: TeamMember) => user?.fullName || user?.email || t('workspaceTeams.fallbackUser');

  /** Asks before something is removed. */
  const ask = (of: 'delete' | 'removeMember', names: { name: string; team?: string }, onPress: () => void) =>
    showAlert(t(`workspaceTeams.${of}.title`), t(`workspaceTeams.${of}.message`, names), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t(`workspaceTeams.${of}.action`), style: 'destructive', onPress },
    ]);

  const askToDelete = () =>
    ask(
      'delete',
      { name: team.name },
      () =>
        void change({
          call: () => api.deleteWorkspaceTeam(workspaceId, team.id),
          success: t('workspaceTeams.success.deleted'),
        }),
    );
  const askToRemove = (member: TeamMember) =>
    ask(
      'removeMember',
      { name: nameOf(member), team: team.name },
      () =>
        void change({
          call: () => api.removeWorkspaceTeamMember(workspaceId, team.id, member.userId),
          success: t('workspaceTeams.success.memberRemoved'),
        }),
    );
  const giveRole = (member: TeamMember, role: TeamRole) =>
    role !== member.role &&
    void change({
      call: () => api.updateWorkspaceTeamMember(workspaceId, team.id, member.userId, role),
      success: t('workspaceTeams.success.roleUpdated'),
    });

  async function addMembers(userIds: Id[]) {
    const isDone = await change({
      call: () => api.addWorkspaceTeamMembers(workspaceId, team.id, userIds),
      success: t('workspaceTeams.success.membersAdded'),
    });
    if (isDone) onPick(false);
  }

  const link = (label: string, onPress: () => void, color = colors.primary) => (
    <Pressable
      accessibilityRole="button"
      disabled={isBusy}
      hitSlop={6}
      onPress={onPress}
      style={[styles.link, isBusy && styles.disabled]}
    >
      <Text style={[styles.linkText, { color }]}>{label}</Text>
    </Pressable>
  );

  return (
    <View style={styles.panel}>
      {!!team.description && <Text style={[styles.text, { color: colors.text }]}>{team.description}</Text>}
      {(canManage || team.myRole === 'lead') && (
        <View style={styles.links}>
          {!isPicking && link(t('workspaceTeams.members.add'), () => onPick(true))}
          {canManage && link(t('workspaceTeams.actions.edit'), onEdit)}
          {canManage && link(t('workspaceTeams.actions.delete'), askToDelete, colors.danger)}
        </View>
      )}
      {isPicking && (
        <MemberPicker
          candidates={newcomers(candidates, team)}
          working={isBusy}
          onCancel={() => onPick(false)}
          onSubmit={(userIds) => void addMembers(userIds)}
        />
      )}
      {members.length === 0 && (
        <Text style={[styles.text, { color: colors.muted }]}>{t('workspaceTeams.members.empty')}</Text>
      )}
      {members.map((member) => (
        <TeamMemberRow
          key={member.userId}
          member={member}
          name={nameOf(member)}
          canManage={canManage}
          isBusy={isBusy}
          onRole={(role) => giveRole(member, role)}
          onRemove={canRemove(member, team, canManage) ? () => askToRemove(member) : undefined}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: spacing.sm, paddingBottom: spacing.md },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.lg },
  link: { minHeight: 40, justifyContent: 'center' },
  disabled: { opacity: 0.5 },
  linkText: { fontFamily: fonts.semibold, fontSize: 14 },
});
