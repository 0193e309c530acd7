import { canDeleteResource, canEditResource } from '@/data/permissions';
import type { Checklist, Note, Project } from '@/data/records';
import type { TextKey } from '@/i18n';
import type { ListTexts } from '@/shell/card-list';

export type Listed = Project | Checklist | Note;

/** How the pages of projects, checklists and notes differ. */
export type PageKind<T extends Listed> = {
  type: 'project' | 'checklist' | 'note';
  texts: ListTexts;
  /** The icon of the button that shows the active records. */
  icon: 'folder' | 'checkbox' | 'document-text';
  /** Whole dictionary keys, as these texts are named differently in each section of `ListTexts`. */
  keys: { assignSelected: TextKey; assignFailed: TextKey };
  mayShare: (item: T) => boolean;
  /** How far `OwnershipNotice` is above the safe area at the bottom. */
  noticeAbove: number;
};

/** Items can be selected only if the user has the rights for every bulk action. */
export const canSelect = <T extends Listed>(kind: PageKind<T>, item: T): boolean =>
  canEditResource(item) && canDeleteResource(item) && kind.mayShare(item);
