import { api } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { entriesAtDrop, isOnServer, linkedOwnerAtDrop, withDropped } from '../rules/linked-drop';
import type { LinkedOwner } from '../rules/linked-entries';
import type { LinkedRow, TaskTreeRow } from '../rules/tree-rows';
import { setLinkedEntries, together } from '../store/changes';
import { canEditLinkedOwner, linkedEntriesOf, linkedSlotOccupied } from '../store/linked';
import { useTaskScreen } from '../TaskScreenContext';

const taskOf = (owner: LinkedOwner) => (owner === 'project' ? null : owner);

/** Puts a dropped note or checklist elsewhere among its owner's items, or gives it to another owner. */
export function useLinkedDrop() {
  const context = useTaskScreen();
  const { data, screen, projectId } = context;
  const { t } = useTranslation();
  const alert = useAppAlert();
  const fail = useFailureAlert();
  const toast = useAppToast();

  return async (rows: readonly TaskTreeRow[], to: number, { owner, entry }: LinkedRow) => {
    const target = linkedOwnerAtDrop(rows, to);
    const isMoving = target !== owner;
    const { type, item } = entry;
    if (isMoving && !canEditLinkedOwner(context, target)) {
      return alert(t('taskLinks.move.failedTitle'), t('taskLinks.move.forbidden'));
    }
    if (isMoving && linkedSlotOccupied(context, target, type)) {
      return alert(t('taskLinks.limit.title'), t(`taskLinks.limit.${type}`));
    }

    const isShown = target === 'project' || screen.get().expandedTaskIds.has(target);
    const entries = isShown ? entriesAtDrop(rows, to, target) : [...linkedEntriesOf(context, target), entry];
    const items = entries.filter(isOnServer).map((each) => ({ type: each.type, id: each.item._id }));
    const taken = setLinkedEntries(owner, (all) => all.filter((each) => each.item._id !== item._id));
    const placed = setLinkedEntries(target, (all) => withDropped(all, entry, entries));
    if (isMoving) screen.set({ openLinkedKeys: new Set() });
    hapticFeedback.light();

    const { project, index } = data.getView();
    const transfer = () =>
      api.transferResource(type, item._id, {
        targetWorkspaceId: referenceId(project?.workspaceId),
        targetProjectId: projectId,
        ...(taskOf(target) && { targetTaskId: target }),
      });
    const dropped = isMoving ? together(taken, placed) : placed;
    const sending = data.change(dropped, async () => {
      if (isMoving) {
        await transfer();
        // The item stays with its new owner even if the next call, which sends the order, fails.
        data.accept(dropped);
        resetAppDataCache();
      }
      if (isShown) await api.reorderLinkedResources({ projectId, taskId: taskOf(target), items });
    });
    await sending.then(
      () => {
        if (!isMoving) return;
        const title = index.get(target)?.title;
        toast(title ? t('taskLinks.move.movedToTask', { title }) : t('taskLinks.move.movedToProject'));
      },
      (error) => {
        fail(t('taskLinks.move.failedTitle'), error);
        void data.load();
      },
    );
  };
}
