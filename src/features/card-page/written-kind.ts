import type { AppData } from '@/data/app-data';
import type { Checklist, Id, Note } from '@/data/records';
import type { TextKey } from '@/i18n';
import type { Scope, Selection } from '@/shell/card-list';
import type { PageKind } from './page-kind';

/** What `WrittenPage` lists. */
export type NoteOrChecklist = Note | Checklist;

export type WrittenKind<T extends NoteOrChecklist> = PageKind<T> & {
  type: 'note' | 'checklist';
  texts: 'notesPage' | 'checklists';
  pathname: '/blank-note' | '/checklist';
  emptyIcon: 'document-text-outline' | 'checkbox-outline';
  /** How wide the text of an empty list may be. */
  emptyWidth: number;
  keys: Record<'share' | 'restore' | 'unarchive' | 'trash' | 'close', TextKey>;
  titleOf: (item: T) => string | undefined;
  /** What the search looks through. */
  textOf: (item: T) => string;
};

/** What `useScopedList` gives. */
export type WrittenList<T> = {
  scope: Scope;
  data: AppData | null;
  records: readonly T[];
  cards: readonly T[];
  projectIds: readonly Id[];
  isPartHidden: boolean;
  pinnedId: Id | null | undefined;
  togglePin: (item: { _id: Id }) => void;
  move: (moved: T, target: T) => void;
  isWaiting: boolean;
  isRefreshing: boolean;
  refresh: () => unknown;
  load: (options?: { isForced?: boolean }) => unknown;
};

export type WrittenChanges<T> = {
  restore: (item: T) => void;
  remove: (item: T) => void;
  bulk: (step: 'put' | 'throwAway', selection: Selection) => void;
};

/** The items that contain the query, none if it is empty. `lower` must follow the app's language. */
export function findWritten<T extends { _id: Id }>(
  items: readonly T[],
  query: string,
  textOf: (item: T) => string,
  lower: (text: string) => string,
): readonly T[] {
  const wanted = lower(query).trim();
  return wanted ? items.filter((item) => lower(textOf(item)).includes(wanted)) : [];
}
