import type { AppData } from '@/data/app-data';
import type { Note } from '@/data/records';
import { isInsideVisibleProject } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Scope, useScopedList } from '@/shell/card-list';
import { useIsBehindPin } from '@/ui/project-lock';

/** Those that lie in a project on show are reached through it. */
const isInProject = (note: Note, { projects }: AppData) =>
  isInsideVisibleProject(note, new Set(projects.map(({ _id }) => String(_id))));

/** The user's notes of one scope, without those of shut projects. */
export function useNoteList(scope: Scope) {
  const { t } = useTranslation();
  const isBehindPin = useIsBehindPin();
  return useScopedList('note', scope, {
    loadFailure: t('notesPage.errors.loadFailed'),
    tellsWhenEmpty: true,
    choose: (notes) => notes.filter((note) => !isBehindPin(note)),
    isHidden: scope === 'active' ? isInProject : undefined,
  });
}

export type NoteList = ReturnType<typeof useNoteList>;
