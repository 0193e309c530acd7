import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { TaskCreateCard } from '../editing/TaskCreateCard';
import type { CreateRootRow, CreateRow } from '../rules/tree-rows';
import { useTaskActions } from '../TaskActionsContext';
import { useScreen, useTaskScreen } from '../TaskScreenContext';
import { Branch } from './Branch';

/** The row for a new task at the top, or below the task that it belongs to. */
export function CreateRowView({ row }: { row: CreateRow | CreateRootRow }) {
  const isSubtask = row.type === 'create';
  const name = isSubtask ? 'subtaskCreateTarget' : 'rootCreateOpen';
  const { t } = useTranslation();
  const alert = useAppAlert();
  const { screen } = useTaskScreen();
  const { handleAdd, handleAddSubtask } = useTaskActions();
  const opening = useScreen((state) => state[name]);
  if (!opening) return null;

  const close = () => screen.set((state) => (state[name] === opening ? { [name]: null } : {}));
  return (
    <Branch row={row} isDragging={false}>
      <TaskCreateCard
        isSubtask={isSubtask}
        opening={opening}
        onSubmit={isSubtask ? handleAddSubtask : handleAdd}
        onCancel={close}
        onRequestDismiss={(title, save) => {
          if (!title) return close();
          const label = t(`tasksPage.labels.${isSubtask ? 'subtask' : 'task'}`);
          alert(t('tasksPage.unsaved.title'), t('tasksPage.unsaved.message', { label }), [
            { text: t('tasksPage.actions.dontSave'), style: 'destructive', onPress: close },
            { text: t('tasksPage.actions.save'), onPress: save },
          ]);
        }}
      />
    </Branch>
  );
}
