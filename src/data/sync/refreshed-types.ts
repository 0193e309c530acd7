import type { CacheDataType } from '../freshness';
import type { OfflineOperation } from '../offline';

const TYPES: Record<OfflineOperation['resource_type'], CacheDataType> = {
  project: 'projects',
  task: 'tasks',
  note: 'notes',
  checklist: 'checklists',
  'checklist-progress': 'checklists',
};

/** The type of cached data that a change makes outdated. */
export const dataTypeOf = ({ resource_type }: OfflineOperation): CacheDataType => TYPES[resource_type];
