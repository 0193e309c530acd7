import { useListRow } from '@/ui/row-list';
import type { TaskRow } from '../rules/tree-rows';
import { useTaskActions } from '../TaskActionsContext';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { TaskCard } from '../task-card/TaskCard';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { Branch } from './Branch';
import { taskRowHandlers } from './row-handlers';

export function TaskRowView({ row }: { row: TaskRow }) {
  const { task, depth, subCount, isExpanded, isSelecting } = row;
  const context = useTaskScreen();
  const actions = useTaskActions();
  const styles = useTaskScreenStyles();
  const { drag, isActive } = useListRow(row.key);
  const project = useProject((view) => view.project);
  // The rows aren't built again during a drag, so each reads the nesting target itself.
  const nesting = useScreen(({ nestTargetId }) =>
    nestTargetId === null ? null : nestTargetId === task._id ? 'under this' : isActive ? 'this' : null,
  );
  const hasLinked = !!task.linkedNotes?.length || !!task.linkedChecklists?.length || row.hasNoteDraft;
  const isSubtask = depth > 0;
  return (
    <Branch row={row} isDragging={isActive}>
      <TaskCard
        {...taskRowHandlers(row, { context, actions, project, drag })}
        style={isActive && (nesting ? styles.draggingTaskNested : styles.draggingTask)}
        task={task}
        subCount={subCount}
        depth={depth}
        isSubtask={isSubtask}
        inTimeline={isSubtask}
        isExpanded={isExpanded}
        isDetailOpen={!isSelecting && isExpanded && (subCount > 0 || hasLinked)}
        isSelected={row.isSelected}
        isDropTarget={nesting === 'under this'}
        isDragging={isActive}
        selectionMode={isSelecting}
        hasChat={row.hasChat}
        unreadChatCount={row.unreadChatCount}
        unseenActivityCount={isSelecting ? 0 : row.unseenCount}
      />
    </Branch>
  );
}
