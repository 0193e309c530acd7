import { usePathname, useRouter } from 'expo-router';
import { ALL_FILTER } from '@/data/workspaces/filters';
import { now } from '@/platform/clock';
import { useWorkspace } from '@/ui/workspace';
import type { AppRoute } from '../app-route';
import { useSelectAllWorkspaces } from '../useSelectAllWorkspaces';

/** These pages open on top of the current screen. All others take its place, unless they lie beneath it already. */
const PUSHED = ['/calendar', '/notifications'];

export type SidebarNavigation = ReturnType<typeof useSidebarNavigation>;

/** Each press hides the drawer, selects the workspaces whose content the screen shows, and then opens it. */
export function useSidebarNavigation(onClose: () => void) {
  const path = usePathname();
  const router = useRouter();
  const { workspaces, selectWorkspace } = useWorkspace();
  const selectAllWorkspaces = useSelectAllWorkspaces();
  const selectGlobalScope = () => selectAllWorkspaces(ALL_FILTER);

  const openGlobally = async (route: AppRoute) => {
    onClose();
    await selectGlobalScope();
    router.dismissTo(route);
  };
  const at = () => String(now());

  return {
    navigate: async (href: string) => {
      if (href === '/messages') {
        return openGlobally({ pathname: '/messages', params: { workspaceId: '' } });
      }
      onClose();
      await selectGlobalScope();
      if (href === path) return;
      if (PUSHED.includes(href)) router.push(href);
      else router.dismissTo(href);
    },
    openGeneralView: () => openGlobally({ pathname: '/projects', params: { view: 'all', at: at() } }),
    openSearch: () => openGlobally({ pathname: '/projects', params: { search: '1', at: at() } }),
    openWorkspace: async (id: string) => {
      onClose();
      const workspace = workspaces.find(({ _id }) => String(_id) === id);
      // The choice applies even if it can't be stored, so the screen opens in any case.
      if (workspace) await selectWorkspace(workspace).catch(() => undefined);
      router.dismissTo({ pathname: '/workspaces/[id]', params: { id } });
    },
  };
}
