import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { TaskCreateCard } from '../editing/TaskCreateCard';
import type { CreateRootRow, CreateRow } from '../rules/tree-rows';
import { closeCreateRow } from '../store/create-openings';
import { useTaskActions } from '../TaskActionsContext';
import { useScreen, useTaskScreen } from '../TaskScreenContext';
import { Branch } from './Branch';

/** The row for a new task at the top, or below the task that it belongs to. */
export function CreateRowView({ row }: { row: CreateRow | CreateRootRow }) {
  const isSubtask = row.type === 'create';
  const { t } = useTranslation();
  const alert = useAppAlert();
  const { screen } = useTaskScreen();
  const { handleAdd, handleAddSubtask } = useTaskActions();
  const opening = useScreen(({ openRow }) => openRow);
  if (!opening || !!opening.task !== isSubtask) return null;

  const close = () => closeCreateRow(screen, opening);
  return (
    <Branch row={row} isDragging={false}>
      <TaskCreateCard
        key={opening.key}
        isSubtask={isSubtask}
        opening={opening}
        onSubmit={(title) => (opening.task ? handleAddSubtask(title, opening) : handleAdd(title))}
        onCancel={close}
        onTyped={screen.keepTyped}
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
