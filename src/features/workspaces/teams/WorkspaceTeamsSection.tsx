import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { api, type WorkspaceTeam } from '@/data/api';
import { mayPass } from '@/data/connection/failure';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useLoad } from '@/ui/hooks/useLoad';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Section } from '../parts/Section';
import { useWorkspaceChange } from '../parts/useWorkspaceChange';
import { type TeamFields, TeamFormSheet } from './TeamFormSheet';
import { TeamPanel } from './TeamPanel';
import { TeamRow } from './TeamRow';

type Props = {
  workspaceId: string;
  /** The teams are read again whenever this changes. */
  reloadSignal?: string;
};

async function teamsOf(workspaceId: string) {
  try {
    return await api.getWorkspaceTeams(workspaceId);
  } catch (error) {
    // What may pass is read again once the connection is back.
    if (mayPass(error)) throw error;
    return null;
  }
}

/** The teams of a company workspace. Hidden if they can't be read. */
export function WorkspaceTeamsSection({ workspaceId, reloadSignal }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { data, error, reload } = useLoad(() => teamsOf(workspaceId), {
    of: workspaceId,
    again: reloadSignal,
  });
  const { isBusy, change } = useWorkspaceChange({
    reload,
    failureTitle: t('workspaceTeams.errors.actionFailed'),
    tryAgain: t('workspaceTeams.errors.tryAgain'),
  });
  const [openId, setOpenId] = useState<Id | null>(null);
  const [pickerId, setPickerId] = useState<Id | null>(null);
  const [form, setForm] = useState<{ team?: WorkspaceTeam } | null>(null);

  if (data === undefined && error) return null;
  if (data === undefined) return <ActivityIndicator color={colors.primary} style={styles.wait} />;
  if (!data) return null;
  const { teams, canManage = false, candidates } = data;

  const open = (id: Id | null) => {
    setOpenId(id);
    setPickerId(null);
  };

  async function submitForm(fields: Partial<TeamFields>, onSaved: () => void) {
    const { team } = form ?? {};
    let made: WorkspaceTeam | undefined;
    const isDone = await change({
      call: async () => {
        if (team) await api.updateWorkspaceTeam(workspaceId, team.id, fields);
        else made = await api.createWorkspaceTeam(workspaceId, fields);
        onSaved();
      },
      success: t(team ? 'workspaceTeams.success.updated' : 'workspaceTeams.success.created'),
    });
    if (!isDone) return;
    setForm(null);
    // A new team is empty: its first members can be added at once.
    if (made?.id) {
      setOpenId(made.id);
      setPickerId(made.id);
    }
  }

  return (
    <Section
      title={t('workspaceTeams.title')}
      subtitle={t(canManage ? 'workspaceTeams.subtitleManage' : 'workspaceTeams.subtitleMember')}
      action={
        isBusy ? (
          <ActivityIndicator size="small" color={colors.primary} />
        ) : (
          canManage && (
            <HeaderButton
              icon="add"
              label={t('workspaceTeams.accessibility.create')}
              color={colors.primary}
              onPress={() => setForm({})}
            />
          )
        )
      }
    >
      {teams.length === 0 && (
        <Text style={[styles.empty, { color: colors.muted }]}>
          {t(canManage ? 'workspaceTeams.empty.manage' : 'workspaceTeams.empty.member')}
        </Text>
      )}
      {teams.map((team) => (
        <RecordBoundary
          key={team.id}
          record={team}
          draw={() => (
            <TeamRow
              team={team}
              isOpen={openId === team.id}
              onToggle={() => open(openId === team.id ? null : team.id)}
            >
              <TeamPanel
                {...{ workspaceId, team, canManage, candidates, isBusy, change }}
                isPicking={pickerId === team.id}
                onPick={(isPicking) => setPickerId(isPicking ? team.id : null)}
                onEdit={() => setForm({ team })}
              />
            </TeamRow>
          )}
        />
      ))}
      {form && (
        <TeamFormSheet
          workspaceId={workspaceId}
          team={form.team}
          working={isBusy}
          onClose={() => setForm(null)}
          onSubmit={submitForm}
        />
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  wait: { marginVertical: spacing.xl },
  empty: { paddingVertical: spacing.lg, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});
