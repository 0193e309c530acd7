import { api } from '@/data/api';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppLoader, useAppToast, useFailureAlert } from '@/ui/feedback';

type Options = {
  projectId: Id;
  /** Named in the question. */
  title: string;
  /** Called when the user has confirmed, to close the sheet from which the removal was started. */
  onStart: () => void;
  /** Called when the project is removed here, even if the server doesn't know it yet. */
  onRemoved: () => void;
};

/** Moves an open project to the archive or to the trash, after a question. */
export function useProjectRemoval({ projectId, title, onStart, onRemoved }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const fail = useFailureAlert();
  const showToast = useAppToast();
  const runBusy = useAppLoader();

  async function remove(kind: 'archive' | 'delete') {
    const isArchive = kind === 'archive';
    onStart();
    try {
      await runBusy(
        kind,
        (): Promise<unknown> => (isArchive ? api.archiveProject(projectId) : api.deleteProject(projectId)),
      );
      // No cached list needs a refresh: the change is applied to them already, whether it was sent or queued.
      showToast(t(isArchive ? 'tasksPage.projectArchive.done' : 'tasksPage.projectDelete.done'));
      onRemoved();
    } catch (error) {
      fail(t(isArchive ? 'tasksPage.errors.archiveTitle' : 'tasksPage.errors.deleteTitle'), error);
    }
  }

  const cancel = { text: t('common.cancel'), style: 'cancel' } as const;

  return {
    askToArchive: () =>
      showAlert(t('tasksPage.projectArchive.title'), t('tasksPage.projectArchive.message', { title }), [
        cancel,
        { text: t('tasksPage.actions.archive'), onPress: () => remove('archive') },
      ]),
    askToDelete: () =>
      showAlert(t('tasksPage.projectDelete.title'), t('tasksPage.projectDelete.message', { title }), [
        cancel,
        { text: t('tasksPage.projectDelete.action'), style: 'destructive', onPress: () => remove('delete') },
      ]),
  };
}
