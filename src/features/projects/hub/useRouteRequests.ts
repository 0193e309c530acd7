import { useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { textOf } from '@/shell/route-params';
import type { HubScreen } from './store/hub-screen';

/** Carries out what a link to the hub asks for. `at` differs at each press, so that a link works again. */
export function useRouteRequests(screen: HubScreen): void {
  const params = useLocalSearchParams<{ view?: string; search?: string; at?: string }>();
  const [view, search, at] = [textOf(params.view), textOf(params.search), textOf(params.at)];
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `at` repeats the request.
  useEffect(() => {
    const timer = setTimeout(() => {
      if (view === 'all') screen.showView('all');
      if (search === '1') screen.set({ isSearchOpen: true });
    }, 0);
    return () => clearTimeout(timer);
  }, [view, search, at, screen]);
}
