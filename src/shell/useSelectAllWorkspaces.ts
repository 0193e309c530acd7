import type { WorkspaceFilter } from '@/data/api';
import { useWorkspace } from '@/ui/workspace';

/** Selects all workspaces. Never fails: the choice applies even if it can't be stored. */
export function useSelectAllWorkspaces(): (fallback?: WorkspaceFilter) => Promise<void> {
  const { workspaceFilters, selectFilter } = useWorkspace();
  return async (fallback) => {
    const all = workspaceFilters.find(({ type }) => type === 'all') ?? fallback;
    if (all) await selectFilter(all).catch(() => undefined);
  };
}
