import { resetRequestCoordinator } from '../concurrency/request-coordinator';
import { forgetReads } from './hydrate';
import { forgetCopies } from './memory';
import { forgetRefreshes } from './refresh';

export {
  findCachedEntity,
  patchCachedListOrder,
  patchCachedProjectTasks,
  patchCachedTask,
  removeCachedEntity,
  upsertCachedEntity,
} from './entities';
export { hydrateAppDataCache } from './hydrate';
export { knownProjectId } from './known-project';
export {
  applyDecisions,
  getAppDataCopies,
  getAppDataSnapshot,
  getCurrentFilter,
  subscribeAppDataCache,
} from './memory';
export { markDataValidated, mergeAppDataCache } from './merge';
export { patchCachedItem } from './patch-item';
export {
  isCacheFresh,
  type RefreshOptions,
  refreshAppData,
  warmAppDataCache,
  watchNamedWorkspaces,
} from './refresh';
export { refreshStoredResources } from './stored-resources';
export type { AppData, AppDataFilter, CachedEntity, CachedEntityType, ListOrderPlacement } from './types';

/** Empties the memory. Nothing read before counts as fresh any more. */
export function resetAppDataCache(): void {
  forgetCopies();
  forgetReads();
  forgetRefreshes();
  resetRequestCoordinator();
}
