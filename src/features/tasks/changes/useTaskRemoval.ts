import { api } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import type { Id, Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppLoader, useAppToast } from '@/ui/feedback';
import { countLinked } from '../rules/linked-counts';
import { removeTasks } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';

/** Asks before a task is archived or deleted, and does it. */
export function useTaskRemoval() {
  const { data } = useTaskScreen();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const run = useAppLoader();

  const remove = async (id: Id, kind: 'archive' | 'delete', send: () => Promise<unknown>) => {
    await run(kind, send);
    data.accept(removeTasks([id]));
  };

  return {
    askToArchive(task: Task) {
      const id = String(task._id);
      const archive = async () => {
        try {
          await remove(id, 'archive', () => api.archiveTask(id));
          resetAppDataCache();
          void data.load();
          toast(t('tasksPage.archive.done'));
        } catch (error) {
          alert(t('tasksPage.errors.archiveTitle'), error || t('tasksPage.errors.tryAgain'));
        }
      };
      alert(t('tasksPage.archive.title'), t('tasksPage.archive.message', { title: task.title }), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('tasksPage.actions.archive'), onPress: archive },
      ]);
    },

    askToDelete(task: Task) {
      const id = String(task._id);
      const { notes, checklists } = countLinked(data.getView().index, [id]);
      const hasLinked = notes + checklists > 0;
      const deleteNow = async () => {
        try {
          await remove(id, 'delete', () => api.deleteTask(id));
          if (hasLinked) resetAppDataCache();
          void data.load();
        } catch (error) {
          alert(t('tasksPage.errors.deleteTitle'), error || t('tasksPage.errors.tryAgain'));
        }
      };
      const warning = hasLinked ? `\n\n${t('taskLinks.deleteWarning', { notes, checklists })}` : '';
      alert(t('tasksPage.delete.title'), t('tasksPage.delete.message', { title: task.title }) + warning, [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('tasksPage.actions.delete'), style: 'destructive', onPress: deleteNow },
      ]);
    },
  };
}
