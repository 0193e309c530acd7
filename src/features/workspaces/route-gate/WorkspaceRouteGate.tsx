import { useFocusEffect, useRouter } from 'expo-router';
import { type ReactNode, useCallback } from 'react';
import { filterIdentity } from '@/data/workspaces/filters';
import { useWorkspace } from '@/ui/workspace';

type Props = { workspaceId: string; children: ReactNode };

/** Makes the workspace of a page the chosen one. Whoever has no access is led to the page of everything. */
export function WorkspaceRouteGate({ workspaceId, children }: Props) {
  const router = useRouter();
  const { initialized, workspaceFilters, selectFilter } = useWorkspace();
  const filter = workspaceFilters.find(
    (entry) => filterIdentity(entry) === workspaceId || String(entry.id) === workspaceId,
  );
  useFocusEffect(
    useCallback(() => {
      if (!initialized) return;
      // A choice that can't be kept on the device still holds.
      if (filter) void selectFilter(filter).catch(() => undefined);
      else router.replace('/projects');
    }, [initialized, filter, selectFilter, router]),
  );
  return children;
}
