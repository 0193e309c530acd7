import { SwipeActionsRow } from '@/ui/swipe-row';
import type { LinkedRowProps } from '../slots';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { LinkedResourceRow } from './rows/LinkedResourceRow';
import { TaskLinkedResourceRow } from './rows/TaskLinkedResourceRow';
import { mayManageLinked } from './rules/rights';
import { TaskChecklistRow } from './TaskChecklistRow';
import { useLinkedActions } from './useLinkedActions';

/** A note or checklist of the project or of a task, with what this user may do to it now. */
export function LinkedRow({ row, drag, isActive }: LinkedRowProps) {
  const { owner, entry, task } = row;
  const { type, item } = entry;
  const { isTrash } = useTaskScreen();
  const isSelecting = useScreen(({ selectedTaskIds }) => selectedTaskIds.size > 0);
  const mayManage = useProject(({ project }) => mayManageLinked(project, task));
  const { menuActions, swipeActions, rename } = useLinkedActions(owner, entry, mayManage);

  const isBusy = !!item._draft || !!item._creating;
  const isInert = isBusy || isTrash || isSelecting;
  const changes = mayManage && !isInert ? { onLongPress: drag, onRename: rename } : {};
  const actions = isInert ? [] : menuActions;
  const swipes = isInert || isActive ? [] : swipeActions;

  if (task && type === 'checklist') {
    return <TaskChecklistRow item={item} actions={isInert ? [] : swipeActions} />;
  }
  if (task) {
    return (
      <TaskLinkedResourceRow type={type} item={item} actions={actions} swipeActions={swipes} {...changes} />
    );
  }
  return (
    <SwipeActionsRow actions={swipes} rightSwipeEnabled={false}>
      <LinkedResourceRow type={type} item={item} actions={actions} {...changes} />
    </SwipeActionsRow>
  );
}
