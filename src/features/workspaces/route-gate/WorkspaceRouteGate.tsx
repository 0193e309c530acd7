import { useFocusEffect, useRouter } from 'expo-router';
import { type ReactNode, useCallback } from 'react';
import { filterIdentity } from '@/data/workspaces/filters';
import { useWorkspace } from '@/ui/workspace';

type Props = { workspaceId: string; children: ReactNode };

/** Selects the workspace that a page belongs to. People without access are sent to "/projects". */
export function WorkspaceRouteGate({ workspaceId, children }: Props) {
  const router = useRouter();
  const { initialized, workspaceFilters, selectFilter } = useWorkspace();
  const filter = workspaceFilters.find(
    (entry) => filterIdentity(entry) === workspaceId || String(entry.id) === workspaceId,
  );
  useFocusEffect(
    useCallback(() => {
      if (!initialized) return;
      // The selection works even if it can't be stored on the device.
      if (filter) void selectFilter(filter).catch(() => undefined);
      else router.replace('/projects');
    }, [initialized, filter, selectFilter, router]),
  );
  return children;
}
