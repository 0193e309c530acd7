import { useRouter } from 'expo-router';
import { useSelectAllWorkspaces } from '../useSelectAllWorkspaces';
import { START_PAGES, type StartPage } from './start-page-store';
import { startRouteFor } from './start-route';

/**
 * Goes back to the start page, or puts it in place of the current screen. The "all" view selects all workspaces
 * first.
 */
export function useOpenStartPage(): (page: StartPage) => Promise<void> {
  const router = useRouter();
  const selectAllWorkspaces = useSelectAllWorkspaces();
  return async (page) => {
    if (page === START_PAGES.ALL_NOTES) await selectAllWorkspaces();
    router.dismissTo(startRouteFor(page));
  };
}
