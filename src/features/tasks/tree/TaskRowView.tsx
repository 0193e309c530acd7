import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useDragRow } from '@/ui/drag-list';
import { type SwipeAction, SwipeActionsRow } from '@/ui/swipe-row';
import { useAppTheme } from '@/ui/theme';
import { useTaskRemoval } from '../changes/useTaskRemoval';
import { mayDeleteTask, mayEditTask } from '../rules/rights';
import type { TaskRow } from '../rules/tree-rows';
import { useIsSelecting, useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { TASK_MARKER_WIDTH } from '../task-card/look';
import { TaskCard } from '../task-card/TaskCard';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { Branch } from './Branch';
import { useTaskRowHandlers } from './useTaskRowHandlers';

export function TaskRowView({ row }: { row: TaskRow }) {
  const { task, depth } = row;
  const id = String(task._id);
  const { isTrash } = useTaskScreen();
  const styles = useTaskScreenStyles();
  const { drag, isActive } = useDragRow(row.key);
  const isSelecting = useIsSelecting();
  const isNesting = useScreen(({ nestTargetId }) => isActive && nestTargetId !== null);
  const subCount = useProject(({ index }) => (depth ? index.childrenOf(id).length : index.countBelow(id)));
  const isExpanded = useScreen(({ expandedTaskIds }) => expandedTaskIds.has(id));
  const isDropTarget = useScreen(({ nestTargetId }) => nestTargetId === id);
  const isSelected = useScreen(({ selectedTaskIds }) => selectedTaskIds.has(id));
  const unseen = useScreen(({ unseenActivityCounts }) => unseenActivityCounts[`task:${id}`] ?? 0);
  const handlers = useTaskRowHandlers({ task, depth, hasChildren: subCount > 0, drag });
  const hasLinked = !!task.linkedNotes?.length || !!task.linkedChecklists?.length;
  const swipeActions = useSwipeActions(row);

  return (
    <Branch row={row} isDragging={isActive}>
      <View style={isActive && (isNesting ? styles.draggingTaskNested : styles.draggingTask)}>
        <SwipeActionsRow
          enabled={!isTrash && !isSelecting && !isActive}
          rightSwipeEnabled={false}
          bleedLeft={depth > 0 ? TASK_MARKER_WIDTH / 2 + 1 : 0}
          actions={swipeActions}
        >
          <TaskCard
            {...handlers}
            task={task}
            subCount={subCount}
            depth={depth}
            isSubtask={depth > 0}
            inTimeline={depth > 0}
            isExpanded={isExpanded}
            isDetailOpen={!isSelecting && isExpanded && (subCount > 0 || hasLinked)}
            isSelected={isSelected}
            isDropTarget={isDropTarget}
            isDragging={isActive}
            selectionMode={isSelecting}
            unseenActivityCount={isSelecting ? 0 : unseen}
          />
        </SwipeActionsRow>
      </View>
    </Branch>
  );
}

/** None for those who may neither edit nor delete the task. */
function useSwipeActions({ task }: TaskRow): SwipeAction[] {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const project = useProject((view) => view.project);
  const { askToArchive, askToDelete } = useTaskRemoval();
  const canDelete = mayDeleteTask(task, project);
  if (!canDelete && !mayEditTask(task, project)) return [];
  const archive: SwipeAction = {
    key: 'archive',
    icon: 'archive-outline',
    label: t('taskCard.actions.archive'),
    color: colors.warning,
    onPress: () => askToArchive(task),
  };
  const remove: SwipeAction = {
    key: 'delete',
    icon: 'trash-outline',
    label: t('taskCard.actions.delete'),
    color: colors.danger,
    onPress: () => askToDelete(task),
  };
  return canDelete ? [archive, remove] : [archive];
}
