import { StyleSheet } from 'react-native';
import { canEditTaskContent } from '@/data/permissions';
import { SwipeActionsRow } from '@/ui/swipe-row';
import { mayEditProject } from '../rules/rights';
import type { LinkedRow as Row } from '../rules/tree-rows';
import { useIsSelecting, useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { DraftField } from './DraftField';
import { LinkedResourceRow } from './rows/LinkedResourceRow';
import { TaskLinkedResourceRow } from './rows/TaskLinkedResourceRow';
import { TaskNoteRow } from './rows/TaskNoteRow';
import { TaskChecklistRow } from './TaskChecklistRow';
import { useLinkedActions } from './useLinkedActions';

type Props = {
  row: Row;
  /** Takes the row up. */
  drag: () => void;
  isActive: boolean;
};

/** A note or checklist of the project or of a task, with what this user may do to it now. */
export function LinkedRow({ row, drag, isActive }: Props) {
  const { owner, entry, task } = row;
  const { type, item } = entry;
  const { isTrash } = useTaskScreen();
  const isSelecting = useIsSelecting();
  const mayManage = useProject(({ project }) => (task ? canEditTaskContent(task) : mayEditProject(project)));
  const { menuActions, swipeActions, rename } = useLinkedActions(owner, entry, mayManage);

  const isBusy = !!item._draft || !!item._creating;
  const isInert = isBusy || isTrash || isSelecting;
  const changes = mayManage && !isInert ? { onLongPress: drag, onRename: rename } : {};
  const actions = isInert ? [] : menuActions;
  const swipes = { swipeActions, canSwipe: !isInert && !isActive };
  const draft = useScreen(({ noteDraft }) => (item._draft ? noteDraft : null));

  if (task && draft) {
    return <TaskNoteRow item={item} expanded renderNote={() => <DraftField draft={draft} />} />;
  }
  if (task && type === 'checklist') {
    return <TaskChecklistRow item={item} actions={isInert ? [] : swipeActions} />;
  }
  if (task) {
    return <TaskLinkedResourceRow type={type} item={item} actions={actions} {...swipes} {...changes} />;
  }
  return (
    <>
      <SwipeActionsRow actions={swipeActions} enabled={swipes.canSwipe} rightSwipeEnabled={false}>
        <LinkedResourceRow type={type} item={item} actions={actions} expanded={!!draft} {...changes} />
      </SwipeActionsRow>
      {draft && <DraftField draft={draft} style={styles.draft} />}
    </>
  );
}

const styles = StyleSheet.create({ draft: { marginHorizontal: 16 } });
