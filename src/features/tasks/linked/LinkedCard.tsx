/*
 * Picks the row for a linked item and decides which handlers it gets. The hooks supply the
 * actions, the folding state and the draft; the screen's mode and the user's rights then turn what
 * is not allowed into an undefined handler or an empty list. A task's note and checklist each have
 * a row of their own, which holds the unfolded content. An item of the project gets a general row
 * with its content below it.
 */
import { canEditTaskContent } from '@/data/permissions';
import { mayEditProject } from '../rules/rights';
import type { LinkedRow } from '../rules/tree-rows';
import { useTaskActions } from '../TaskActionsContext';
import { useIsSelecting, useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { DraftField } from './DraftField';
import { LinkedResourceRow } from './rows/LinkedResourceRow';
import { TaskNoteRow } from './rows/TaskNoteRow';
import { TaskChecklistRow } from './TaskChecklistRow';
import { UnfoldedChecklist } from './UnfoldedChecklist';
import { UnfoldedNote } from './UnfoldedNote';
import { useActivityAction } from './useActivityAction';
import { useReminderAction } from './useReminderAction';
import { useSettingsAction } from './useSettingsAction';
import { useShareAction } from './useShareAction';
import { useUnfolding } from './useUnfolding';

type Props = {
  row: LinkedRow;
  /** Starts dragging the row. */
  drag: () => void;
};

/** A note or checklist of the project or of a task, with what this user may do to it now. */
export function LinkedCard({ row, drag }: Props) {
  const { entry, task } = row;
  const { type, item } = entry;
  const { isTrash } = useTaskScreen();
  const isSelecting = useIsSelecting();
  const project = useProject((view) => view.project);
  // The screen's state holds one note draft. It belongs to the row whose item is marked `_draft`;
  // other rows select null.
  const draft = useScreen(({ noteDraft }) => (item._draft ? noteDraft : null));
  const { renameLinkedResource, linkedSwipeActionsFor } = useTaskActions();
  const activity = useActivityAction(row);
  const settings = useSettingsAction(entry);
  const { isOpen, toggle, addItem, addImage } = useUnfolding(row);
  const { projectLinkedDetail } = useTaskScreenStyles();
  const reminder = useReminderAction(entry);
  const share = useShareAction(row);

  // An inert row has no actions, no drag and no rename. That covers the trash, selecting, a draft,
  // and an item still being created.
  const isInert = isTrash || isSelecting || !!item._draft || !!item._creating;
  // The task's rights count if the item is on a task, otherwise the project's.
  const mayChange = !isInert && (task ? canEditTaskContent(task) : mayEditProject(project));
  // Settings and activity do not depend on `mayChange`: a user without the right to edit still
  // gets what those two hooks return, but neither reminder nor share.
  const handlers = {
    actions: isInert ? [] : [...settings, ...(mayChange ? [reminder, share] : []), ...activity],
    onLongPress: mayChange ? drag : undefined,
    onRename: mayChange ? (name: string) => renameLinkedResource(row, name) : undefined,
  };
  // Less strict than `isInert`, as it leaves out the trash: an item there can still be unfolded.
  const mayToggle = !item._draft && !item._creating && !isSelecting;
  const mayAddImage = !isTrash && !isSelecting && (task ? canEditTaskContent(task) : mayEditProject(project));

  // `renderNote` draws `UnfoldedNote` for a folded note as well and passes `collapsed`. A draft
  // counts as expanded whatever `isOpen` says.
  if (task && type === 'note') {
    return (
      <TaskNoteRow
        item={item}
        expanded={!!draft || isOpen}
        onOpen={mayToggle ? toggle : undefined}
        onLongPress={handlers.onLongPress}
        onAddImage={mayAddImage ? addImage : undefined}
        actions={handlers.actions}
        renderNote={({ open, longPress }) =>
          draft ? (
            <DraftField draft={draft} />
          ) : (
            <UnfoldedNote row={row} collapsed={!isOpen} onToggle={open} onLongPress={longPress} />
          )
        }
      />
    );
  }
  // Builds its own list because it ends with `linkedSwipeActionsFor` instead of the activity
  // actions. Drag and rename are not passed on, as this row has no props for them; its long press
  // opens the menu.
  if (task && type === 'checklist') {
    return (
      <TaskChecklistRow
        item={item}
        isOpen={isOpen}
        onToggle={mayToggle ? toggle : undefined}
        actions={
          isInert
            ? []
            : [...settings, ...(mayChange ? [reminder, share] : []), ...linkedSwipeActionsFor(row, project)]
        }
      >
        <UnfoldedChecklist row={row} />
      </TaskChecklistRow>
    );
  }
  // The draft field replaces the unfolded note, so the two are not shown together. Unlike a task's
  // note, a folded note here has no content mounted below its row.
  return (
    <>
      <LinkedResourceRow
        type={type}
        item={item}
        expanded={!!draft || isOpen}
        onPress={mayToggle ? toggle : undefined}
        onAdd={mayChange ? addItem : undefined}
        onAddImage={mayAddImage ? addImage : undefined}
        {...handlers}
      />
      {draft && <DraftField draft={draft} style={projectLinkedDetail} />}
      {!draft && isOpen && type === 'note' && (
        <UnfoldedNote row={row} onToggle={mayToggle ? toggle : undefined} style={projectLinkedDetail} />
      )}
      {isOpen && type === 'checklist' && <UnfoldedChecklist row={row} style={projectLinkedDetail} />}
    </>
  );
}
