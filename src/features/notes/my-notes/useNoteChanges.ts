import type { Note } from '@/data/records';
import { RESOURCE_CALLS } from '@/data/resource-calls';
import { useTranslation } from '@/i18n';
import { useScopeChanges } from '@/shell/card-list';
import type { NoteList } from './useNoteList';

const { note: CALLS } = RESOURCE_CALLS;

/** The actions of the cards and of the selection. */
export function useNoteChanges(list: NoteList) {
  const { t } = useTranslation();
  const { ask, leave, bulk } = useScopeChanges({
    type: 'note',
    texts: 'notesPage',
    list,
    bulkMessage: (count, message) => t('notesPage.bulk.confirmation', { count, message }),
    onSettled: (isDone) => isDone && list.load(),
  });

  const askFor = (
    step: 'restore' | 'trash' | 'deleteForever',
    message: 'restoreTrash' | 'unarchive' | 'trash' | 'deleteForever',
    note: Note,
    change: (id: string) => Promise<unknown>,
  ) =>
    ask(
      {
        title: t(`notesPage.dialogs.${step}Title`),
        message: t(`notesPage.dialogs.${message}Message`),
        confirm: step === 'trash' ? 'moveToTrash' : step,
      },
      () => void leave([note], () => change(note._id), t('notesPage.errors.tryAgain')),
    );

  return {
    bulk,
    restore: (note: Note) =>
      list.scope === 'trash'
        ? askFor('restore', 'restoreTrash', note, CALLS.restore)
        : askFor('restore', 'unarchive', note, CALLS.unarchive),
    remove: (note: Note) =>
      list.scope === 'trash'
        ? askFor('deleteForever', 'deleteForever', note, CALLS.deleteForever)
        : askFor('trash', 'trash', note, CALLS.trash),
  };
}
