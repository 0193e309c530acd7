import { useRouter } from 'expo-router';
import { useSelectAllWorkspaces } from '../useSelectAllWorkspaces';
import { START_PAGES, type StartPage } from './start-page-store';
import { startRouteFor } from './start-route';

/** Puts the start page in the place of the current screen; the "all" view widens the filter first. */
export function useOpenStartPage(): (page: StartPage) => Promise<void> {
  const router = useRouter();
  const selectAllWorkspaces = useSelectAllWorkspaces();
  return async (page) => {
    if (page === START_PAGES.ALL_NOTES) await selectAllWorkspaces();
    router.replace(startRouteFor(page));
  };
}
