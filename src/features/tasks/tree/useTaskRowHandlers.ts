import { useRouter } from 'expo-router';
import type { HostInstance } from 'react-native';
import { canEditTaskContent } from '@/data/permissions';
import type { Task } from '@/data/records';
import { useTaskChanges } from '../changes/useTaskChanges';
import { activeChecklist } from '../create/options';
import { useCreateChoices, useCreateMenu } from '../create/useCreateMenu';
import { mayAssignTask, mayDeleteTask, mayEditProject } from '../rules/rights';
import { clearUnseen } from '../sheets/unseen-counts';
import { toggled } from '../store/state';
import { useIsSelecting, useProject, useTaskScreen } from '../TaskScreenContext';
import type { TaskCardProps } from '../task-card/TaskCard';
import { toggleTaskOpen } from './open-branches';

type Row = { task: Task; depth: number; hasChildren: boolean; drag: () => void };

/** What a task's row offers under the user's rights. In trash mode it can only be looked at. */
export function useTaskRowHandlers({ task, depth, hasChildren, drag }: Row): Partial<TaskCardProps> {
  const context = useTaskScreen();
  const { screen, isTrash } = context;
  const router = useRouter();
  const project = useProject((view) => view.project);
  const isSelecting = useIsSelecting();
  const { patchTask } = useTaskChanges();
  const choices = useCreateChoices(task, depth);
  const { create } = useCreateMenu();

  const id = String(task._id);
  const open = () => toggleTaskOpen(context, id);
  const toggleSelected = () =>
    screen.set(({ selectedTaskIds }) => ({ selectedTaskIds: toggled(selectedTaskIds, id) }));
  const select = () => {
    if (!mayDeleteTask(task, project) || !mayAssignTask(task, project)) return;
    screen.set({ rootCreateOpen: null, subtaskCreateTarget: null, searchOpen: false, searchQuery: '' });
    toggleSelected();
  };

  if (isSelecting) return { onPress: toggleSelected, onLongPress: select };

  const looking: Partial<TaskCardProps> = {
    onPress: open,
    onToggleSubtasks: hasChildren ? open : undefined,
    onAddSubtask:
      choices.length > 0 ? (anchor: HostInstance | null) => create(choices, anchor, task, depth) : undefined,
    onActivity: () => {
      clearUnseen(screen, 'task', id);
      screen.set({ activitySheetTarget: { type: 'task', id, checklistId: activeChecklist(task)?._id } });
    },
    onOpenChat: () =>
      router.push({ pathname: '/chat/[taskId]', params: { taskId: id, title: task.title ?? '' } }),
  };
  if (isTrash) return looking;

  const canEdit = canEditTaskContent(task);
  const isDone = task.status === 'done';
  const canReport = !!project?.canReviewTasks || canEdit;
  const isBlockable = !isDone && (!!task.blockedAt || task.reviewState !== 'pending');
  return {
    ...looking,
    onLongPress: select,
    onMarkerLongPress: !isDone && mayEditProject(project) ? drag : undefined,
    onBlockerPress: isBlockable && canReport ? () => screen.set({ blockerSheetTask: task }) : undefined,
    ...(canEdit && {
      onStatusPress: () => screen.set({ statusPickerTask: task }),
      onPriorityPress: () => screen.set({ priorityPickerTask: task }),
      onDatePress: () => screen.set({ dateRangeTask: task }),
      onRename: (title: string) => void patchTask(id, { title }),
    }),
  };
}
