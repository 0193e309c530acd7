import { useEffect, useSyncExternalStore } from 'react';
import {
  getInvitationBadge,
  type InvitationBadgeState,
  refreshInvitationBadge,
  subscribeInvitationBadge,
} from '@/data/badges';
import { currentAppState, watchAppState } from '@/platform/app-state';

const REFRESH_EVERY = 120_000;

/** Counts invitations and friend requests. With `autoRefresh`, again and again while the app is in use. */
export function useInvitationBadge({ autoRefresh = false } = {}): InvitationBadgeState {
  useEffect(() => (autoRefresh ? keepFresh() : undefined), [autoRefresh]);
  return useSyncExternalStore(subscribeInvitationBadge, getInvitationBadge);
}

function keepFresh(): () => void {
  let timer: ReturnType<typeof setInterval> | undefined;
  const refresh = () => void refreshInvitationBadge();
  const rest = () => {
    clearInterval(timer);
    timer = undefined;
  };
  const wake = () => {
    timer ??= setInterval(refresh, REFRESH_EVERY);
  };
  refresh();
  if (currentAppState() === 'active') wake();
  const unwatch = watchAppState((appState) => {
    if (appState !== 'active') return rest();
    refresh();
    wake();
  });
  return () => {
    rest();
    unwatch();
  };
}
