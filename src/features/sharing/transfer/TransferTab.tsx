/*
 * Lists the workspaces that something can be moved to and hands each one the same transfer state.
 * The expanded rows come from the share context, while the chosen target and the move come from
 * `useTransfer`, so only one place in the whole list is chosen at a time.
 */
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { LoadFailure } from '../look/LoadFailure';
import { useShare } from '../ShareContext';
import { idOf } from './targets';
import { useTransfer } from './useTransfer';
import { WorkspacePlace } from './WorkspacePlace';

/** Moves a resource, or a selection of them, somewhere else. */
export function TransferTab() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { setup, lists, reload, transferForm } = useShare();
  const transfer = useTransfer();
  // A project can't be moved to the workspace it is already in. For other types the current
  // workspace stays listed, because its projects and tasks are targets too.
  const isElsewhere = (id: string) => setup.type !== 'project' || id !== setup.workspaceId;
  // Stays undefined when the list couldn't be read, which shows the retry. An empty array, for
  // example when a project's own workspace was the only one, shows the empty state.
  const workspaces = lists.workspaces?.filter((workspace) => isElsewhere(idOf(workspace)));
  return (
    <>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        {t('resourceShare.transfer.title')}
      </Text>
      <Text style={[styles.help, { color: colors.muted }]}>{t('resourceShare.transfer.help')}</Text>
      {workspaces?.map((workspace) => (
        <WorkspacePlace
          key={idOf(workspace)}
          workspace={workspace}
          places={transferForm.places}
          transfer={transfer}
        />
      ))}
      {!workspaces && <LoadFailure text={t('resourceShare.errors.loadFailed')} onRetry={reload} />}
      {workspaces?.length === 0 && <EmptyState text={t('resourceShare.empty.workspaces')} />}
    </>
  );
}

const styles = StyleSheet.create({
  title: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 23 },
  help: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
