/*
 * Decides how a linked item is drawn and what it responds to. Under a task, a draft becomes a note
 * row with the draft field, a checklist gets a row that unfolds, and what is left gets a plain
 * row. An item of the project gets the general row, with a checklist or draft field below it. The
 * flags from the screen's mode and the user's rights are worked out first, and the branches share
 * them.
 */
import { StyleSheet } from 'react-native';
import { canEditTaskContent } from '@/data/permissions';
import { mayEditProject } from '../rules/rights';
import type { LinkedRow as Row } from '../rules/tree-rows';
import { useTaskActions } from '../TaskActionsContext';
import { useIsSelecting, useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { DraftField } from './DraftField';
import { LinkedResourceRow } from './rows/LinkedResourceRow';
import { TaskLinkedResourceRow } from './rows/TaskLinkedResourceRow';
import { TaskNoteRow } from './rows/TaskNoteRow';
import { TaskChecklistRow } from './TaskChecklistRow';
import { UnfoldedChecklist } from './UnfoldedChecklist';
import { useActivityAction } from './useActivityAction';
import { useSettingsAction } from './useSettingsAction';
import { useShareAction } from './useShareAction';
import { useUnfolding } from './useUnfolding';

type Props = {
  row: Row;
  /** Takes the row up. */
  drag: () => void;
};

/** A note or checklist of the project or of a task, with what this user may do to it now. */
export function LinkedRow({ row, drag }: Props) {
  const { entry, task } = row;
  const { type, item } = entry;
  const { isTrash } = useTaskScreen();
  const isSelecting = useIsSelecting();
  const project = useProject((view) => view.project);
  // Null unless this item is the draft, so the draft branches below need no further test of
  // `_draft`.
  const draft = useScreen(({ noteDraft }) => (item._draft ? noteDraft : null));
  const { renameLinked, linkedRemovals } = useTaskActions();
  const activity = useActivityAction(row);
  const settings = useSettingsAction(entry);
  const { isOpen, toggle, addItem } = useUnfolding(row);
  const share = useShareAction(row);

  const isInert = isTrash || isSelecting || !!item._draft || !!item._creating;
  // An item on a task follows the task's rights, and others follow the project's. Inert rows fail
  // before either is asked.
  const mayChange = !isInert && (task ? canEditTaskContent(task) : mayEditProject(project));
  // Without `mayChange`, share, drag and rename drop out, while settings and activity stay as
  // their hooks return them.
  const handlers = {
    actions: isInert ? [] : [...settings, ...(mayChange ? [share] : []), ...activity],
    onLongPress: mayChange ? drag : undefined,
    onRename: mayChange ? (name: string) => void renameLinked(row, name) : undefined,
  };

  // Comes before the plain row for tasks, which has no field to type in. The note row gets no
  // handlers, since a draft is inert.
  if (task && draft) {
    return <TaskNoteRow item={item} expanded renderNote={() => <DraftField draft={draft} />} />;
  }
  // The actions end with `linkedRemovals` instead of activity. `onToggle` stays available in the
  // trash, so a checklist there can still be opened.
  if (task && type === 'checklist') {
    return (
      <TaskChecklistRow
        item={item}
        isOpen={isOpen}
        onToggle={item._creating || isSelecting ? undefined : toggle}
        actions={isInert ? [] : [...settings, ...(mayChange ? [share] : []), ...linkedRemovals(row, project)]}
      >
        <UnfoldedChecklist row={row} />
      </TaskChecklistRow>
    );
  }
  if (task) return <TaskLinkedResourceRow type={type} item={item} {...handlers} />;
  // A note of the project does not unfold here: it gets no press handler, and its row counts as
  // expanded only while it is a draft.
  const unfolds = type === 'checklist';
  return (
    <>
      <LinkedResourceRow
        type={type}
        item={item}
        expanded={!!draft || (unfolds && isOpen)}
        onPress={unfolds && !item._creating && !isSelecting ? toggle : undefined}
        onAdd={mayChange ? addItem : undefined}
        {...handlers}
      />
      {unfolds && isOpen && <UnfoldedChecklist row={row} style={styles.checklist} />}
      {draft && <DraftField draft={draft} style={styles.draft} />}
    </>
  );
}

const styles = StyleSheet.create({ draft: { marginHorizontal: 16 }, checklist: { marginHorizontal: 16 } });
