import { useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useEffectEvent } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { api, type DeletedWorkspace } from '@/data/api';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useAppToast, useFailureAlert, userErrorMessage } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { EmptyState, LoadFailure } from '@/ui/widgets';
import { Loading } from '@/ui/widgets/Loading';
import { useWorkspace } from '@/ui/workspace';
import { useOneAction } from '../parts/useOneAction';
import { DeletedRow } from './DeletedRow';

/** The user's deleted workspaces, as long as they can be restored. */
export function DeletedWorkspacesScreen() {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const showToast = useAppToast();
  const tellFailure = useFailureAlert();
  const { refreshWorkspaces } = useWorkspace();
  const { busy, run } = useOneAction();
  const {
    data = [],
    error,
    isLoading,
    set,
    reload,
  } = useLoad(api.getDeletedWorkspaces, { when: useIsFocused() });

  const failed = (reason: unknown) =>
    tellFailure(t('workspaceSettings.errors.actionFailed'), reason, t('workspaceSettings.errors.tryAgain'));
  const tell = useEffectEvent(failed);
  useEffect(() => {
    if (error) tell(error);
  }, [error]);

  const restore = ({ workspaceId }: DeletedWorkspace) =>
    void run(workspaceId, {
      call: () => api.restoreWorkspace(workspaceId),
      done: () => {
        showToast(t('workspaceLifecycle.deleted.restored'));
        set(data.filter((entry) => entry.workspaceId !== workspaceId));
        return refreshWorkspaces();
      },
      failed,
    });

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <PageHeader title={t('workspaceLifecycle.deleted.title')} backLabel={t('profile.title')} />
      {isLoading && data.length === 0 ? (
        <Loading />
      ) : (
        <FlatList
          data={data}
          keyExtractor={({ workspaceId }) => workspaceId}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.xl }]}
          ListHeaderComponent={
            <Text style={[styles.hint, { color: colors.muted }]}>{t('workspaceLifecycle.deleted.hint')}</Text>
          }
          ListEmptyComponent={
            error === undefined ? (
              <EmptyState text={t('workspaceLifecycle.deleted.empty')} />
            ) : (
              <LoadFailure
                text={userErrorMessage(error, t('workspaceSettings.errors.tryAgain'))}
                retryLabel={t('workspaceSettings.actions.retry')}
                onRetry={() => void reload()}
              />
            )
          }
          renderItem={({ item }) => (
            <RecordBoundary
              record={item}
              draw={() => (
                <DeletedRow
                  entry={item}
                  isRestoring={busy === item.workspaceId}
                  isDisabled={busy !== ''}
                  onRestore={() => restore(item)}
                />
              )}
            />
          )}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { paddingHorizontal: spacing.lg },
  hint: { paddingVertical: spacing.md, fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
});
