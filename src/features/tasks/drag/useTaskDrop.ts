import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import { serverIdOf } from '@/data/offline';
import type { Task } from '@/data/records';
import { cacheProjectTasks } from '@/data/resource-caches';
import { withEntry } from '@/data/state';
import { useTranslation } from '@/i18n';
import { useAppToast, useFailureAlert } from '@/ui/feedback';
import { orderKeys, type TaskDrop } from '../rules/task-drop';
import { patchTask, setOrder } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';

/** Puts a dropped task into its new place, here at once and then on the server. */
export function useTaskDrop() {
  const { data, screen, projectId } = useTaskScreen();
  const { t } = useTranslation();
  const showFailure = useFailureAlert();
  const toast = useAppToast();

  return async ({ id, parentId, parentChanged, orderedIds }: TaskDrop) => {
    const parent = parentId || null;
    const fail = (title: 'moveTitle' | 'reorderTitle') => (error: unknown) => {
      showFailure(t(`tasksPage.errors.${title}`), error);
      // Puts the top tasks back in order. Loading does that too, but only if the server answers.
      data.arrange();
      void data.load();
    };

    // The move and the order are two changes: a refused order leaves the task under its new parent.
    const moving = parentChanged
      ? data.change(patchTask(id, { parentId: parent, order: null }), () =>
          api.updateTask({ id, parentId: parent }),
        )
      : Promise.resolve(null);
    const ordering =
      orderedIds.length > 0
        ? data.change(setOrder(orderKeys(orderedIds)), async () => {
            await moving;
            return api.reorderTasks(projectId, parent, orderedIds, parentChanged ? undefined : id);
          })
        : moving;
    // A refused order is reported below, unless the move has failed too.
    const ordered = ordering.catch(() => {});
    data.arrange();
    if (parentId) {
      screen.set(({ expandedTaskIds }) => ({ expandedTaskIds: withEntry(expandedTaskIds, parentId) }));
    }

    let moved: Task | null;
    try {
      moved = await moving;
    } catch (error) {
      await ordered;
      return fail('moveTitle')(error);
    }
    // If somebody else has just archived the new parent, the task is at the top.
    const landed = moved ? referenceId(moved.parentId) : parentId;
    await ordering.then(() => {
      cacheProjectTasks(projectId, [...data.getView().index.tasks]);
      if (parentChanged) toast(t(`tasksPage.success.${landed ? 'movedUnderTask' : 'movedToRoot'}`));
      if (serverIdOf(landed) !== serverIdOf(parentId)) void data.load();
    }, fail('reorderTitle'));
  };
}
