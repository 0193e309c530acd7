import type { CacheDataType } from '../freshness';
import type { Id, Project, Task } from '../records';
import type { AppData, AppDataFilter, CachedEntity, CachedEntityType, Placement } from './types';

export type { AppData, AppDataFilter, CachedEntity, CachedEntityType, Placement } from './types';

export type RefreshOptions = {
  force?: boolean;
  filter?: AppDataFilter;
  dataType?: CacheDataType;
  priority?: 'normal' | 'high';
};

export declare function hydrateAppDataCache(
  filter?: AppDataFilter,
  options?: { allowStale?: boolean },
): Promise<AppData | null>;
export declare function refreshAppData(options?: RefreshOptions): Promise<AppData | null>;
export declare function warmAppDataCache(
  filter?: AppDataFilter,
  dataType?: CacheDataType,
): Promise<AppData | null>;
export declare function markDataValidated(
  types: CacheDataType | CacheDataType[],
  filter?: AppDataFilter,
): void;
export declare function isCacheFresh(validatedAt: number | undefined, dataType?: CacheDataType): boolean;
export declare function getAppDataSnapshot(): AppData | null;
export declare function subscribeAppDataCache(
  listener: (data: AppData, filter: AppDataFilter) => void,
): () => void;
export declare function mergeAppDataCache(
  partial: Partial<AppData> | null,
  options?: { filter?: AppDataFilter; fetchedAt?: number },
): AppData | null;
export declare function patchCachedTask(taskId: Id, patch: Partial<Task>): void;
export declare function patchCachedProjectTasks(projectId: Id, tasks: Task[]): void;
export declare function patchCachedListOrder(listKey: string, order: Placement[]): void;
export declare function findCachedEntity<T extends CachedEntity = Project>(
  type: CachedEntityType,
  id: Id,
  snapshot?: AppData | null,
): T | null;
export declare function upsertCachedEntity<T extends Partial<CachedEntity>>(
  type: CachedEntityType,
  record: T,
): T;
export declare function removeCachedEntity(type: CachedEntityType, id: Id): void;
export declare function resetAppDataCache(): void;
