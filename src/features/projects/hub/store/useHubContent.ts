import { emptyData } from '@/data/app-data/scope';
import { mayNeedPin } from '@/data/project-lock';
import { useProjectLock } from '@/ui/project-lock';
import { useWorkspace } from '@/ui/workspace';
import { filterDataByWorkspaceAccess } from '../rules/access';
import { hubContent } from '../rules/content';
import { useHubData } from './useHubData';

const NO_DATA = emptyData();

/** What the page of one workspace shows, or the page of all. */
export function useHubContent(workspaceId: string) {
  const { data, isLoading, load } = useHubData(workspaceId);
  const { workspaces } = useWorkspace();
  const lock = useProjectLock();
  const isFiltered = workspaceId !== '' && workspaces.length > 0;
  const reachable = isFiltered ? filterDataByWorkspaceAccess(data, workspaces) : data;
  const content = hubContent(reachable ?? NO_DATA, (id) => mayNeedPin(lock, id));
  const isLockAwaited = !lock.loaded && !lock.failure;
  return { data, content, isLoading: isLoading || isLockAwaited, load };
}
