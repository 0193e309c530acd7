/*
 * Offers renaming, archiving and deleting for one linked note or checklist, bound to the owner and
 * entry given to the hook. Archiving and deleting first ask, then run `takeAway`, which waits for
 * the server before it changes the local data, reloads and shows a toast. Renaming goes through
 * `data.change` and then refreshes the caches. Errors from these steps are caught and shown as
 * alerts.
 */
import { api } from '@/data/api';
import { resetAppDataCache, upsertCachedEntity } from '@/data/app-data';
import type { Checklist, Note } from '@/data/records';
import { cacheNote } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppLoader, useAppToast } from '@/ui/feedback';
import { type LinkedOwner, type LinkedResourceEntry, linkedKey } from '../rules/linked-entries';
import { changeLinked, patchLinked } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';

/**
 * Accepts a record either bare or wrapped: both `{ data: note }` and `note` give `note`. A bare
 * record must therefore have no `data` field of its own.
 */
const recordOf = <T>(answer: T | { data?: T }): T => (answer as { data?: T }).data ?? (answer as T);

/** What can be done to one linked note or checklist, with its questions and failures. */
export function useLinkedItem(owner: LinkedOwner, entry: LinkedResourceEntry) {
  const { t } = useTranslation();
  const { data } = useTaskScreen();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const runBusy = useAppLoader();
  const { type, item } = entry;
  const id = item._id;
  const isNote = type === 'note';
  const untitled = isNote ? 'taskLinks.untitledNote' : 'taskLinks.untitledChecklist';
  // Uses `||`, so an empty name also gets the placeholder. The dialogs would otherwise ask about
  // an item without a name.
  const title = (isNote ? item.title : item.fileName) || t(untitled);

  // An `Error` with a message is passed to the alert as it is. Anything else, such as a thrown
  // string or an `Error` with an empty message, gives the general text about trying again.
  const fail = (heading: string, error: unknown) => {
    const hasText = error instanceof Error && error.message;
    showAlert(heading, hasText ? error : t('tasksPage.errors.tryAgain'));
  };

  // The result tells the caller whether the name was saved. It is false after an error, and the
  // promise does not reject for a failed request.
  async function rename(name: string): Promise<boolean> {
    const fields = isNote ? { title: name } : { fileName: name };
    const send = (): Promise<Note | Checklist> =>
      isNote ? api.updateNote(id, { title: name }) : api.updateChecklist(id, { fileName: name });
    try {
      // The patch changes the name under the owner in the local data, and `send` does so on the
      // server. Both use the fields chosen by type, `title` or `fileName`.
      const record = recordOf(await data.change(patchLinked(owner, type, id, fields), send));
      if (isNote) cacheNote(record as Note);
      // Runs for both types, while `cacheNote` is for notes alone.
      upsertCachedEntity(type, record);
      return true;
    } catch (error) {
      fail(t(isNote ? 'blankNote.errors.autoSaveFailed' : 'checklistDetail.errors.titleUpdateFailed'), error);
      return false;
    }
  }

  /** Takes the item off its owner once the server has done the same. */
  async function takeAway(send: () => Promise<unknown>, done: string) {
    try {
      // A failure here skips all that follows, so the item stays where it is.
      await send();
      // Entries are compared by key and not by reference, as the list may hold a newer object for
      // the same item.
      const key = linkedKey(owner, entry);
      data.accept(
        changeLinked(owner, (entries) => entries.filter((other) => linkedKey(owner, other) !== key)),
      );
      // The order matters: the old cached data is dropped first, then the screen's data is loaded
      // again, and the toast comes last.
      resetAppDataCache();
      await data.load();
      showToast(done);
    } catch (error) {
      fail(t('taskLinks.actionFailed'), error);
    }
  }

  const archive = () => api.bulkResources([{ resourceType: type, id, action: 'archive' }]);
  // Notes and checklists are deleted by different calls, whereas `archive` tells them apart by
  // `resourceType`.
  const moveToTrash = (): Promise<unknown> => (isNote ? api.deleteNote(id) : api.deleteChecklist(id));
  const cancel = { text: t('common.cancel'), style: 'cancel' } as const;

  return {
    rename,
    // Returns once the dialog is requested; the work starts from the dialog's button.
    askToArchive: () =>
      showAlert(t('taskLinks.archiveDialog.title'), t('taskLinks.archiveDialog.message', { title }), [
        cancel,
        {
          text: t('tasksPage.actions.archive'),
          onPress: () => runBusy('archive', () => takeAway(archive, t('taskLinks.archiveDialog.done'))),
        },
      ]),
    askToDelete: () =>
      showAlert(t('taskLinks.deleteDialog.title'), t('taskLinks.deleteDialog.message', { title }), [
        cancel,
        {
          text: t('taskLinks.deleteDialog.action'),
          style: 'destructive',
          // The first argument differs from the one for archiving, so `runBusy` can tell the two
          // kinds of work apart.
          onPress: () => runBusy('delete', () => takeAway(moveToTrash, t('taskLinks.deleteDialog.done'))),
        },
      ]),
  };
}
