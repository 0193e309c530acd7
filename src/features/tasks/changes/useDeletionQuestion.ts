import { api } from '@/data/api';
import { patiently } from '@/data/connection/patiently';
import { serverIdOf } from '@/data/offline';
import type { Id, Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { linkedCounts } from '../rules/linked-counts';
import { branchOf, indexTasks, type TaskIndex } from '../rules/task-index';
import { useTaskScreen } from '../TaskScreenContext';

type Question = {
  title: string;
  message: string;
  /** The tasks to delete. All that lies below them goes too. */
  ids: readonly Id[];
  onConfirm: (confirmed: Confirmed) => void;
};

export type Confirmed = {
  /** Notes or checklists are linked to the tasks. */
  hasLinked: boolean;
  /** Deletes the tasks. If others have meanwhile added tasks below, asks again instead, and gives false. */
  carryOut: (deletion: () => Promise<unknown>) => Promise<boolean>;
};

/** Asks before tasks are deleted: they have no trash. */
export function useDeletionQuestion() {
  const { data, projectId } = useTaskScreen();
  const { t } = useTranslation();
  const alert = useAppAlert();

  return ({ title, message, ids, onConfirm }: Question) => {
    function ask(index: TaskIndex, added: readonly Task[] = []) {
      const linked = linkedCounts(index, ids);
      const hasLinked = linked.notes + linked.checklists > 0;
      const titles = added.map((task) => task.title || t('tasksPage.untitledTask')).join(', ');
      const texts = [
        message,
        titles && t('tasksPage.delete.added', { titles }),
        hasLinked && t('taskLinks.deleteWarning', linked),
      ];

      async function carryOut(deletion: () => Promise<unknown>): Promise<boolean> {
        const now = indexTasks(await patiently(() => api.getTasks(projectId)));
        const known = new Set(branchOf(index, ids).map(({ _id }) => serverIdOf(_id)));
        const news = branchOf(now, ids.map(serverIdOf)).filter(({ _id }) => !known.has(serverIdOf(_id)));
        if (news.length > 0) {
          void data.load();
          ask(now, news);
          return false;
        }
        await deletion();
        return true;
      }

      alert(title, texts.filter(Boolean).join('\n\n'), [
        { text: t('common.cancel'), style: 'cancel' },
        {
          text: t('tasksPage.actions.delete'),
          style: 'destructive',
          onPress: () => onConfirm({ hasLinked, carryOut }),
        },
      ]);
    }
    ask(data.getView().index);
  };
}
