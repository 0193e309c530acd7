import type { AppData } from '@/data/app-data';
import type { Note } from '@/data/records';
import { isInsideVisibleProject } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Scope, useScopedList } from '@/shell/card-list';

/** Notes in a visible project aren't listed: they are reached through the project. */
const isInProject = (note: Note, { projects }: AppData) =>
  isInsideVisibleProject(note, new Set(projects.map(({ _id }) => String(_id))));

/** The user's active, archived or deleted notes. */
export function useNoteList(scope: Scope) {
  const { t } = useTranslation();
  return useScopedList('note', scope, {
    loadFailure: t('notesPage.errors.loadFailed'),
    tellsWhenEmpty: true,
    isHidden: scope === 'active' ? isInProject : undefined,
  });
}

export type NoteList = ReturnType<typeof useNoteList>;
