import type { Project } from '@/data/records';
import { RESOURCE_CALLS } from '@/data/resource-calls';
import { useTranslation } from '@/i18n';
import { type Selection, sendBulk } from '@/shell/card-list';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { BULK_STEPS, type Scope } from './rules/scopes';
import { type ProjectList, placeKey } from './useProjectList';

const { project: CALLS } = RESOURCE_CALLS;

/** Takes projects out of the list on show, at once; what the server refuses comes back there. */
export function useProjectChanges(scope: Scope, { projects, departures, load }: ProjectList) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();

  async function leave(leaving: readonly Project[], change: () => Promise<unknown>): Promise<void> {
    try {
      await departures.during(
        leaving.map(({ _id }) => placeKey(scope, _id)),
        change,
      );
    } catch (error) {
      const message = userErrorMessage(error, t('projectNotesPage.errors.changesNotSaved'));
      showAlert(t('projectNotesPage.errors.actionFailed'), message);
    }
    await load({ isForced: true });
  }

  function ask(title: string, message: string, confirm: string, onConfirm: () => void): void {
    const isHarmless = confirm === 'archive' || confirm === 'restore';
    showAlert(title, message, [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t(`projectNotesPage.actions.${confirm}`),
        style: isHarmless ? 'default' : 'destructive',
        onPress: onConfirm,
      },
    ]);
  }

  return {
    unarchive: (project: Project) => void leave([project], () => CALLS.unarchive(project._id)),
    restore: (project: Project) => void leave([project], () => CALLS.restore(project._id)),
    trash: (project: Project) =>
      ask(
        project.name,
        t('projectNotesPage.trash.message'),
        'moveToTrash',
        () => void leave([project], () => CALLS.trash(project._id)),
      ),
    deleteForever: (project: Project) =>
      ask(
        project.name,
        t('notesPage.dialogs.deleteForeverMessage'),
        'deleteForever',
        () => void leave([project], () => CALLS.deleteForever(project._id)),
      ),
    /** Does the same to all selected projects of the list. */
    bulk: (step: 'put' | 'throwAway', selection: Selection) => {
      const { action, texts, confirm } = BULK_STEPS[scope][step];
      const chosen = projects.filter(({ _id }) => selection.get().has(String(_id)));
      if (chosen.length === 0) return;
      const message = t('projectNotesPage.bulk.confirmation', {
        count: chosen.length,
        message: t(`projectNotesPage.bulk.${texts}Message`),
      });
      ask(t(`projectNotesPage.bulk.${texts}Title`), message, confirm, () => {
        selection.clear();
        const keyOf = ({ _id }: Pick<Project, '_id'>) => placeKey(scope, _id);
        void leave(chosen, () => sendBulk(chosen, action, departures, keyOf));
      });
    },
  };
}

export type ProjectChanges = ReturnType<typeof useProjectChanges>;
