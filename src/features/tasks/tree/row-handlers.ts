import type { HostInstance } from 'react-native';
import { canEditTaskContent } from '@/data/permissions';
import type { Project } from '@/data/records';
import { toggled } from '@/data/state';
import { activeChecklist, createMenuOptions } from '../create/options';
import { entriesOfOwner } from '../rules/linked-entries';
import { mayAssignTask, mayDeleteTask, mayEditProject } from '../rules/rights';
import type { TaskRow } from '../rules/tree-rows';
import { clearUnseen } from '../store/unseen-counts';
import type { useTaskActions } from '../TaskActionsContext';
import type { TaskScreenValue } from '../TaskScreenContext';
import type { TaskCardProps } from '../task-card/TaskCard';
import { toggleTaskOpen } from './open-branches';

type Surroundings = {
  context: TaskScreenValue;
  actions: ReturnType<typeof useTaskActions>;
  project: Project | null;
  drag: () => void;
};

/** The actions of a task's row that the user has the rights for. In the trash it is read-only. */
export function taskRowHandlers(
  { task, depth, subCount, isExpanded, isSelecting, hasNoteDraft }: TaskRow,
  { context, actions, project, drag }: Surroundings,
): Partial<TaskCardProps> {
  const { screen, isTrash } = context;
  const id = String(task._id);
  const open = () => toggleTaskOpen(context, id, isExpanded);
  const toggleSelected = () =>
    screen.set(({ selectedTaskIds }) => ({ selectedTaskIds: toggled(selectedTaskIds, id) }));
  const select = () => {
    if (!mayDeleteTask(task, project) || !mayAssignTask(task, project)) return;
    screen.set({ openRow: null, searchOpen: false, searchQuery: '' });
    toggleSelected();
  };
  if (isSelecting) return { onPress: toggleSelected, onLongPress: select };

  const looking = {
    onPress: open,
    onToggleSubtasks: subCount > 0 ? open : undefined,
    onActivity: () => {
      clearUnseen(screen, 'task', id);
      screen.set({ activitySheetTarget: { type: 'task', id, checklistId: activeChecklist(task)?._id } });
    },
    onOpenChat: () => actions.openChat(task),
  };
  if (isTrash) return looking;

  const entries: { type: string }[] = entriesOfOwner(task);
  if (hasNoteDraft) entries.push({ type: 'note' });
  const choices = createMenuOptions({ task, depth, project, entries, isTrash });
  const canEdit = canEditTaskContent(task);
  const isDone = task.status === 'done';
  const canReport = !!project?.canReviewTasks || canEdit;
  const isReviewable = isDone || !!task.reviewState;
  const isBlockable = !isDone && (!!task.blockedAt || task.reviewState !== 'pending');
  return {
    ...looking,
    onLongPress: select,
    onAddSubtask:
      choices.length > 0
        ? (anchor: HostInstance | null) => actions.create(choices, anchor, task, depth)
        : undefined,
    onMarkerLongPress: !isDone && mayEditProject(project) ? drag : undefined,
    onReviewPress: isReviewable && canReport ? () => screen.set({ reviewSheetTask: task }) : undefined,
    onBlockerPress: isBlockable && canReport ? () => screen.set({ blockerSheetTask: task }) : undefined,
    onAssigneesPress: mayAssignTask(task, project)
      ? () => screen.set({ assigneeSheetTask: task })
      : undefined,
    ...(canEdit && {
      onStatusPress: () => screen.set({ statusPickerTask: task }),
      onPriorityPress: () => screen.set({ priorityPickerTask: task }),
      onDatePress: () => screen.set({ dateRangeTask: task }),
      onReminder: () => actions.remind({ type: depth > 0 ? 'subtask' : 'task', id, title: task.title }),
      onRename: (title: string) => actions.patchTask(id, { title }),
    }),
  };
}
