import type { WorkspaceFilter } from '../api';
import type { Workspace } from '../records';
import { clearResourceCaches } from '../resource-caches';
import { filterIdentity, filterOfWorkspace } from './filters';
import { getWorkspaceState, publishWorkspaces } from './store';
import { writeStoredChoice } from './stored-workspaces';

/** Chooses an entry of the switcher. It holds for the rest of the run. */
export async function selectFilter(filter: WorkspaceFilter | null | undefined): Promise<void> {
  const { chosen, userId } = getWorkspaceState();
  if (!filter || filterIdentity(filter) === filterIdentity(chosen)) return;
  publishWorkspaces({ chosen: filter });
  clearResourceCaches();
  if (userId) await writeStoredChoice(userId, filterIdentity(filter));
}

export const selectWorkspace = (workspace: Workspace | null): Promise<void> =>
  selectFilter(filterOfWorkspace(getWorkspaceState().filters, workspace));
