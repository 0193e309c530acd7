import type { WorkspaceFilter } from '@/data/api';
import { useWorkspace } from '@/ui/workspace';

/** Widens the view to every workspace. Never fails: a choice that can't be kept on the device still holds. */
export function useSelectAllWorkspaces(): (fallback?: WorkspaceFilter) => Promise<void> {
  const { workspaceFilters, selectFilter } = useWorkspace();
  return async (fallback) => {
    const all = workspaceFilters.find(({ type }) => type === 'all') ?? fallback;
    if (all) await selectFilter(all).catch(() => undefined);
  };
}
