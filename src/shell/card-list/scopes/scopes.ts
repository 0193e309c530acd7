import type { BulkResourceOperation } from '@/data/api';
import type { AppData } from '@/data/app-data';
import type { Checklist, Note, Project } from '@/data/records';

/** The lists of one kind of record between which a screen can switch. */
export type Scope = 'active' | 'archive' | 'trash';
export const SCOPES: Scope[] = ['active', 'archive', 'trash'];

/** The types of records that have such lists. */
export type Listed = { project: Project; checklist: Checklist; note: Note };
export type ListedType = keyof Listed;

export const LISTS = {
  project: { active: 'projects', archive: 'archivedProjects', trash: 'trashProjects' },
  checklist: { active: 'checklists', archive: 'archivedChecklists', trash: 'trashChecklists' },
  note: { active: 'notes', archive: 'archivedNotes', trash: 'trashNotes' },
} as const;

export function recordsIn<Type extends ListedType>(
  data: AppData | null,
  type: Type,
  scope: Scope,
): readonly Listed[Type][] {
  const records: readonly unknown[] = data?.[LISTS[type][scope]] ?? [];
  return records as readonly Listed[Type][];
}

type BulkStep = {
  action: BulkResourceOperation['action'];
  /** Parts of the dictionary keys for the question before the action, and for the button that confirms it. */
  texts: 'archive' | 'restore' | 'trash' | 'deleteForever';
  confirm: 'archive' | 'restore' | 'moveToTrash' | 'deleteForever';
};

const TRASH: BulkStep = { action: 'trash', texts: 'trash', confirm: 'moveToTrash' };

/** The bulk actions of each list: `put` archives or restores, `throwAway` moves to the trash or deletes. */
export const BULK_STEPS: Record<Scope, { put: BulkStep; throwAway: BulkStep }> = {
  active: { put: { action: 'archive', texts: 'archive', confirm: 'archive' }, throwAway: TRASH },
  archive: { put: { action: 'unarchive', texts: 'restore', confirm: 'restore' }, throwAway: TRASH },
  trash: {
    put: { action: 'restore', texts: 'restore', confirm: 'restore' },
    throwAway: { action: 'deleteForever', texts: 'deleteForever', confirm: 'deleteForever' },
  },
};

/** The dictionary sections of these screens. The texts that all three need have the same keys in each. */
export type ListTexts = 'projectNotesPage' | 'checklists' | 'notesPage';
