import { canDeleteResource, canEditResource } from '@/data/permissions';
import type { Checklist, Note, Project } from '@/data/records';
import type { ListTexts } from '@/shell/card-list';

export type Listed = Project | Checklist | Note;

/** What tells the pages of projects, checklists and notes apart. */
export type PageKind<T extends Listed> = {
  type: 'project' | 'checklist' | 'note';
  texts: ListTexts;
  /** Of the button that shows the active records. */
  icon: 'folder' | 'checkbox' | 'document-text';
  /** Dictionary keys that go by another name in each of them. */
  keys: { assignSelected: string; assignFailed: string };
  mayShare: (item: T) => boolean;
  /** Height of the notice above the bottom edge. */
  noticeAbove: number;
};

/** Whoever selects something may do everything with it that is offered for a selection. */
export const canSelect = <T extends Listed>(kind: PageKind<T>, item: T): boolean =>
  canEditResource(item) && canDeleteResource(item) && kind.mayShare(item);
