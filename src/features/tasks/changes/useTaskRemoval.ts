import { api } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import type { Project, Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppLoader, useAppToast, useFailureAlert } from '@/ui/feedback';
import type { SwipeAction } from '@/ui/swipe-row';
import { useAppTheme } from '@/ui/theme';
import { mayDeleteTask, mayEditTask } from '../rules/rights';
import { removeTasks } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';
import { useDeletionQuestion } from './useDeletionQuestion';

/** The swipe actions of a task's row. Each asks for confirmation first. */
export function useTaskRemoval() {
  const { data } = useTaskScreen();
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const alert = useAppAlert();
  const fail = useFailureAlert();
  const toast = useAppToast();
  const run = useAppLoader();
  const ask = useDeletionQuestion();

  const questions = {
    askToArchive(task: Task) {
      const id = String(task._id);
      const archive = async () => {
        try {
          await run('archive', () => api.archiveTask(id));
          data.accept(removeTasks([id]));
          resetAppDataCache();
          void data.load();
          toast(t('tasksPage.archive.done'));
        } catch (error) {
          fail(t('tasksPage.errors.archiveTitle'), error);
        }
      };
      alert(t('tasksPage.archive.title'), t('tasksPage.archive.message', { title: task.title }), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('tasksPage.actions.archive'), onPress: archive },
      ]);
    },

    askToDelete(task: Task) {
      const id = String(task._id);
      ask({
        title: t('tasksPage.delete.title'),
        message: t('tasksPage.delete.message', { title: task.title }),
        ids: [id],
        onConfirm: async ({ hasLinked, carryOut }) => {
          try {
            const isDeleted = await run('delete', () => carryOut(() => api.deleteTask(id)));
            if (!isDeleted) return;
            data.accept(removeTasks([id]));
            if (hasLinked) resetAppDataCache();
            void data.load();
          } catch (error) {
            fail(t('tasksPage.errors.deleteTitle'), error);
          }
        },
      });
    },
  };

  return {
    /** None for those who may neither edit nor delete the task. */
    swipeActionsOf(task: Task, project: Project | null): SwipeAction[] {
      const canDelete = mayDeleteTask(task, project);
      if (!canDelete && !mayEditTask(task, project)) return [];
      const archive: SwipeAction = {
        key: 'archive',
        icon: 'archive-outline',
        label: t('taskCard.actions.archive'),
        color: colors.warning,
        onPress: () => questions.askToArchive(task),
      };
      const remove: SwipeAction = {
        key: 'delete',
        icon: 'trash-outline',
        label: t('taskCard.actions.delete'),
        color: colors.danger,
        onPress: () => questions.askToDelete(task),
      };
      return canDelete ? [archive, remove] : [archive];
    },
  };
}
