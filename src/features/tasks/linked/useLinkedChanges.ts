/*
 * Renames, archives and deletes linked items for a whole list: the functions take the row they act
 * on, so one call of the hook serves all rows. Archiving and deleting ask first, wait for the
 * server and only then take the item out of the local data. Renaming hands the local patch and the
 * request to `data.change` together, then updates the caches from the answer. Failures end in an
 * alert and are not thrown to the caller.
 */
import { useState } from 'react';
import { api, dataOrBody } from '@/data/api';
import { resetAppDataCache, upsertCachedEntity } from '@/data/app-data';
import { canEditTaskContent } from '@/data/permissions';
import type { Checklist, Note, Project } from '@/data/records';
import { cacheNote } from '@/data/resource-caches';
import { currentSession } from '@/data/session';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppLoader, useAppToast, useFailureAlert } from '@/ui/feedback';
import type { SwipeAction } from '@/ui/swipe-row';
import { useAppTheme } from '@/ui/theme';
import { linkedKey } from '../rules/linked-entries';
import { mayEditProject } from '../rules/rights';
import type { LinkedRow } from '../rules/tree-rows';
import { patchLinked, setLinkedEntries } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';
import { shownName } from './rules/shown-name';

/** Changes of linked notes and checklists, with their confirmations and error alerts. */
export function useLinkedChanges() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { data } = useTaskScreen();
  const showAlert = useAppAlert();
  const fail = useFailureAlert();
  const showToast = useAppToast();
  const runBusy = useAppLoader();
  // A name is saved as its field closes, which may be after the sign-out.
  const [session] = useState(currentSession);

  /** Removes the item from its owner once the server has done so. */
  async function runLinkedChange({ owner, entry }: LinkedRow, send: () => Promise<unknown>, done: string) {
    try {
      // Comes before any local change, so a refused request leaves the item in the list.
      await send();
      // The key is built with the same owner for both sides of the comparison, so only this item
      // is filtered out.
      const key = linkedKey(owner, entry);
      data.accept(
        setLinkedEntries(owner, (entries) => entries.filter((other) => linkedKey(owner, other) !== key)),
      );
      // Reset before the reload, so that cached app data from before the change is not kept.
      resetAppDataCache();
      await data.load();
      showToast(done);
    } catch (error) {
      fail(t('taskLinks.actionFailed'), error);
    }
  }

  const cancel = { text: t('common.cancel'), style: 'cancel' } as const;

  function askToArchive(row: LinkedRow) {
    const { type, item } = row.entry;
    // The bulk call is used with a single entry, which names the type and so serves notes and
    // checklists alike.
    const archive = () => api.bulkResources([{ resourceType: type, id: item._id, action: 'archive' }]);
    const title = shownName(row.entry, t);
    showAlert(t('taskLinks.archiveDialog.title'), t('taskLinks.archiveDialog.message', { title }), [
      cancel,
      {
        text: t('tasksPage.actions.archive'),
        // Nothing is sent until this button is pressed. `runBusy` wraps the whole change,
        // including the reload.
        onPress: () =>
          runBusy('archive', () => runLinkedChange(row, archive, t('taskLinks.archiveDialog.done'))),
      },
    ]);
  }

  function askToDelete(row: LinkedRow) {
    const { type, item } = row.entry;
    // Only a function at this point; `runLinkedChange` calls it after the user has confirmed.
    const remove = (): Promise<unknown> =>
      type === 'note' ? api.deleteNote(item._id) : api.deleteChecklist(item._id);
    const title = shownName(row.entry, t);
    showAlert(t('taskLinks.deleteDialog.title'), t('taskLinks.deleteDialog.message', { title }), [
      cancel,
      {
        text: t('taskLinks.deleteDialog.action'),
        style: 'destructive',
        onPress: () =>
          runBusy('delete', () => runLinkedChange(row, remove, t('taskLinks.deleteDialog.done'))),
      },
    ]);
  }

  return {
    // Resolves to true if the name was saved and to false after a failure, which has then already
    // been shown.
    async renameLinkedResource({ owner, entry }: LinkedRow, name: string): Promise<boolean> {
      const { type, item } = entry;
      const isNote = type === 'note';
      // A note keeps its name in `title` and a checklist in `fileName`; the local patch and the
      // request must use the same field.
      const fields = isNote ? { title: name } : { fileName: name };
      // Passes on the session held since the hook's first render, not the one current at the time
      // of saving.
      const send = (): Promise<Note | Checklist> =>
        isNote
          ? api.updateNote(item._id, { title: name }, { base: item, session })
          : api.updateChecklist(item._id, { fileName: name }, { base: item, session });
      try {
        const answer = await data.change(patchLinked(owner, type, item._id, fields), send);
        // The save itself went through, hence true, but a record from a session that has ended
        // must not enter the caches.
        if (session.signIn.isOver) return true;
        const record = dataOrBody<Note | Checklist>(answer);
        // Notes have a cache of their own besides the one for all entities, and both need the new
        // name.
        if (isNote) cacheNote(record as Note);
        upsertCachedEntity(type, record);
        return true;
      } catch (error) {
        const heading = isNote
          ? 'blankNote.errors.autoSaveFailed'
          : 'checklistDetail.errors.titleUpdateFailed';
        fail(t(heading), error);
        return false;
      }
    },

    /** Archive and delete, for users who may edit the owner. */
    linkedSwipeActionsFor(row: LinkedRow, project: Project | null): SwipeAction[] {
      // Items marked as a draft or as being created get no swipe actions, whatever the user's
      // rights.
      if (row.entry.item._draft || row.entry.item._creating) return [];
      // The task's right decides if the row belongs to a task; the project's counts only for rows
      // without one.
      if (!(row.task ? canEditTaskContent(row.task) : mayEditProject(project))) return [];
      return [
        {
          key: 'archive',
          icon: 'archive-outline',
          label: t('taskLinks.actions.archive'),
          color: colors.warning,
          onPress: () => askToArchive(row),
        },
        {
          key: 'delete',
          icon: 'trash-outline',
          label: t('taskLinks.actions.delete'),
          color: colors.danger,
          onPress: () => askToDelete(row),
        },
      ];
    },
  };
}
