import { useState } from 'react';
import { api, type BulkResourceOperation } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import type { Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppLoader, useAppToast, useFailureAlert } from '@/ui/feedback';
import { type Confirmed, useDeletionQuestion } from '../changes/useDeletionQuestion';
import { mayDeleteTask } from '../rules/rights';
import { removeTasks } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';
import { selectedTasks, topSelected } from './rules/selected';

const operations = (
  tasks: readonly Task[],
  action: BulkResourceOperation['action'],
): BulkResourceOperation[] => tasks.map(({ _id }) => ({ resourceType: 'task', id: _id, action }));

/** Archives or deletes the selected tasks in one call; what lies below them goes with them. */
export function useBulkActions() {
  const { t } = useTranslation();
  const { data, screen } = useTaskScreen();
  const showAlert = useAppAlert();
  const fail = useFailureAlert();
  const showToast = useAppToast();
  const runBusy = useAppLoader();
  const ask = useDeletionQuestion();
  const [isDeleting, setDeleting] = useState(false);

  const clear = () => screen.set({ selectedTaskIds: new Set() });

  function selection() {
    const { index, project } = data.getView();
    const { selectedTaskIds: ids } = screen.get();
    const all = selectedTasks(index, ids);
    const isAllowed = all.length > 0 && all.every((task) => mayDeleteTask(task, project));
    return isAllowed ? { count: all.length, top: topSelected(index, ids) } : null;
  }

  /** Removes the tasks at once: loading the project again may take long, or fail. */
  function finish(top: readonly Task[]) {
    data.accept(removeTasks(top.map(({ _id }) => _id)));
    clear();
    void data.load();
  }

  async function archive(top: readonly Task[]) {
    try {
      await runBusy('archive', () => api.bulkResources(operations(top, 'archive')));
      resetAppDataCache();
      finish(top);
      showToast(t('tasksPage.bulkArchive.done'));
    } catch (error) {
      fail(t('tasksPage.errors.archiveTitle'), error);
      await data.load();
    }
  }

  async function remove(top: readonly Task[], { hasLinked, carryOut }: Confirmed) {
    try {
      const isDeleted = await carryOut(() => api.bulkResources(operations(top, 'delete')));
      if (!isDeleted) return;
      if (hasLinked) resetAppDataCache();
      finish(top);
    } catch (error) {
      fail(t('tasksPage.errors.deleteTitle'), error, t('tasksPage.errors.deleteMessage'));
      await data.load();
    }
  }

  return {
    clear,
    isDeleting,
    handleBulkArchive() {
      const chosen = selection();
      if (!chosen) return;
      const { count, top } = chosen;
      showAlert(t('tasksPage.bulkArchive.title'), t('tasksPage.bulkArchive.message', { count }), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('tasksPage.actions.archive'), onPress: () => archive(top) },
      ]);
    },
    handleBulkDelete() {
      const chosen = selection();
      if (!chosen) return;
      const { count, top } = chosen;
      ask({
        title: t('tasksPage.bulkDelete.title'),
        message: t('tasksPage.bulkDelete.message', { count }),
        ids: top.map(({ _id }) => _id),
        onConfirm: (confirmed) => {
          setDeleting(true);
          void remove(top, confirmed).then(() => setDeleting(false));
        },
      });
    },
  };
}
