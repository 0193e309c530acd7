import type { BulkOperation } from '@/data/api';
import type { AppData } from '@/data/app-data';
import type { CacheDataType } from '@/data/freshness';
import type { Project } from '@/data/records';

export type Scope = 'active' | 'archive' | 'trash';
export const SCOPES: Scope[] = ['active', 'archive', 'trash'];

const LISTS = { active: 'projects', archive: 'archivedProjects', trash: 'trashProjects' } as const;

export const projectsIn = (data: AppData | null, scope: Scope): readonly Project[] =>
  data?.[LISTS[scope]] ?? [];

export const DATA_TYPES: Record<Scope, CacheDataType> = {
  active: 'projects',
  archive: 'archive',
  trash: 'trash',
};

type BulkStep = {
  action: BulkOperation['action'];
  /** Names the question's texts. */
  texts: 'archive' | 'restore' | 'trash' | 'deleteForever';
  confirm: 'archive' | 'restore' | 'moveToTrash' | 'deleteForever';
};

const TRASH: BulkStep = { action: 'trash', texts: 'trash', confirm: 'moveToTrash' };

/** What can be done to a selection: put it aside or take it back, and throw it away. */
export const BULK_STEPS: Record<Scope, { put: BulkStep; throwAway: BulkStep }> = {
  active: { put: { action: 'archive', texts: 'archive', confirm: 'archive' }, throwAway: TRASH },
  archive: { put: { action: 'unarchive', texts: 'restore', confirm: 'restore' }, throwAway: TRASH },
  trash: {
    put: { action: 'restore', texts: 'restore', confirm: 'restore' },
    throwAway: { action: 'deleteForever', texts: 'deleteForever', confirm: 'deleteForever' },
  },
};
