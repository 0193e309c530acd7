import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { useAppAlert, useAppLoader, useAppToast, useFailureAlert } from '@/ui/feedback';
import { useTaskScreen } from '../TaskScreenContext';

/** Archives or deletes the project after a question, and leaves its screen. */
export function useProjectRemoval(title: string, hideSheet: () => void) {
  const { t } = useTranslation();
  const { projectId } = useTaskScreen();
  const showAlert = useAppAlert();
  const fail = useFailureAlert();
  const showToast = useAppToast();
  const runBusy = useAppLoader();
  const leave = useLeaveScreen();

  async function remove(kind: 'archive' | 'delete') {
    hideSheet();
    const isArchive = kind === 'archive';
    try {
      await runBusy(
        kind,
        (): Promise<unknown> => (isArchive ? api.archiveProject(projectId) : api.deleteProject(projectId)),
      );
      showToast(t(isArchive ? 'tasksPage.projectArchive.done' : 'tasksPage.projectDelete.done'));
      leave();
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
