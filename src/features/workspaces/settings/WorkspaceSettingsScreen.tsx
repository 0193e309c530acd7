/*
 * Connects the settings store of one workspace with the page that draws it. The store supplies
 * settings and load state; `useWorkspaceChange` sends edits and then calls `reload`, which reads
 * the store again. While loading or after a failed load, the page stays mounted but hidden as long
 * as there are settings, with the spinner or the failure message in its place. The appearance
 * sheet is drawn outside the page, so it stays visible during all of this.
 */
import { useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { userErrorMessage } from '@/ui/feedback';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useStore } from '@/ui/hooks/useStore';
import { useAppTheme } from '@/ui/theme';
import { LoadFailure } from '@/ui/widgets';
import { Loading } from '@/ui/widgets/Loading';
import { useWorkspaceChange } from '../parts/useWorkspaceChange';
import { useAppearanceSheet } from './AppearanceSection';
import { SettingsPage } from './SettingsPage';
import { createSettings } from './settings-store';

/** The settings of one workspace. Give it the id as `key` too: an open screen can't change its workspace. */
export function WorkspaceSettingsScreen({ workspaceId }: { workspaceId: string }) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  // The initialiser runs once per mount. A store created on every render would lose the loaded
  // settings each time.
  const [store] = useState(() => createSettings(workspaceId));
  const { settings, userId, isLoading, isRefreshing, error, missed } = useStore(store);
  const appearance = useAppearanceSheet(workspaceId);
  // Used after changes and for pulling down, with `refresh` set. The retry button and
  // `useReadAgain` call `loadSettings` without it.
  const reload = () => store.loadSettings({ refresh: true });
  const { isBusy, change } = useWorkspaceChange({
    reload,
    failureTitle: t('workspaceSettings.errors.actionFailed'),
    tryAgain: t('workspaceSettings.errors.tryAgain'),
  });

  const isFocused = useIsFocused();
  // What `open` returns serves as the effect's cleanup, so it runs when the screen loses focus or
  // unmounts. Returning to the screen opens the store again.
  useEffect(() => (isFocused ? store.open() : undefined), [isFocused, store]);
  // A load error takes precedence over `missed`. Without focus the first argument is false,
  // whatever the store holds.
  useReadAgain(isFocused && (error ?? missed), () => void store.loadSettings());

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      {isLoading ? (
        <Loading />
      ) : (
        <PageHeader
          title={t('workspaceSettings.title')}
          backLabel={t('workspaceSettings.accessibility.back')}
        >
          <View style={styles.busy}>
            {isBusy && <ActivityIndicator size="small" color={colors.primary} />}
          </View>
        </PageHeader>
      )}
      {!isLoading && error !== null && (
        <LoadFailure
          icon="alert-circle-outline"
          iconColor={colors.danger}
          text={userErrorMessage(error, t('workspaceSettings.errors.loadFailed'))}
          retryLabel={t('workspaceSettings.actions.retry')}
          onRetry={() => void store.loadSettings()}
        />
      )}
      {settings && (
        <SettingsPage
          {...{ workspaceId, settings, userId, isBusy, isRefreshing, change, reload, appearance }}
          isHidden={isLoading || error !== null}
        />
      )}
      {appearance.sheet}
    </View>
  );
}

/**
 * The fixed width of `busy` reserves room for the spinner, so the header doesn't shift when it
 * appears.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  busy: { width: 42, alignItems: 'center' },
});
