import { usePathname } from 'expo-router';
import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { api } from '@/data/api';
import { watchComingBack } from '@/data/connection/coming-back';
import { userIdOf } from '@/data/identity';
import { getToken, getUser } from '@/data/session';
import {
  appDataFilterOf,
  filterInForce,
  getWorkspaceState,
  keepDataWarm,
  refreshWorkspaces,
  scopedWorkspaceId,
  selectFilter,
  selectWorkspace,
  subscribeWorkspaces,
  watchJoinedOrLostWorkspaces,
} from '@/data/workspaces';
import { connectLocaleSync, resetLocaleSync, syncLocaleToServer } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { WorkspaceContext } from '@/ui/workspace';
import { isSignInPath } from './sign-in-paths';

connectLocaleSync({
  getToken,
  getUserId: async () => userIdOf(await getUser()) || null,
  updateMyPreferences: api.updateMyPreferences,
});

const refresh = (onSignInScreen: boolean) =>
  refreshWorkspaces({
    onSignInScreen,
    onSignedIn: () => void syncLocaleToServer(),
    onSignedOut: resetLocaleSync,
  });

/** Provides the user's workspaces, and the scope of content that the current screen shows. */
export function WorkspaceProvider({ children }: { children: ReactNode }) {
  const path = usePathname();
  const onSignInScreen = isSignInPath(path);
  const state = useSyncExternalStore(subscribeWorkspaces, getWorkspaceState, getWorkspaceState);
  const { userId, workspaces, filters, chosen, loading, failure, initialized } = state;

  const selectedFilter = filterInForce(path, chosen, filters);
  const apiFilter = appDataFilterOf(selectedFilter);
  const activeId = scopedWorkspaceId(selectedFilter);

  useEffect(() => {
    const timer = setTimeout(() => void refresh(onSignInScreen), 0);
    return () => clearTimeout(timer);
  }, [onSignInScreen]);

  useEffect(
    () => (onSignInScreen ? undefined : watchJoinedOrLostWorkspaces(() => void refresh(false))),
    [onSignInScreen],
  );

  // The last load failed, so the workspaces may be old or missing: load again once the server can be reached.
  const isUnconfirmed = Boolean(failure) && !onSignInScreen;
  useEffect(() => {
    if (!isUnconfirmed) return;
    return watchComingBack(
      () => void refresh(false),
      () => true,
    );
  }, [isUnconfirmed]);

  const isWarm = initialized && userId !== '' && !onSignInScreen;
  // biome-ignore lint/correctness/useExhaustiveDependencies: for another user `keepDataWarm` starts again.
  useEffect(
    () => (isWarm ? keepDataWarm(appDataFilterOf(selectedFilter)) : undefined),
    [isWarm, userId, selectedFilter],
  );

  const context = {
    workspaces,
    workspaceFilters: filters,
    selectedFilter,
    apiFilter,
    activeWorkspace:
      workspaces.find((workspace) => activeId !== '' && String(workspace._id) === activeId) ?? null,
    isAllWorkspaces: selectedFilter.type === 'all',
    userId,
    loading,
    error: failure ? userErrorMessage(failure, 'Çalışma alanları yüklenemedi.') : '',
    initialized,
    refreshWorkspaces: () => refresh(onSignInScreen),
    selectFilter,
    selectWorkspace,
  };
  return <WorkspaceContext value={context}>{children}</WorkspaceContext>;
}
