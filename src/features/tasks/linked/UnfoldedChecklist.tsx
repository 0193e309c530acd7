/*
 * Connects the checklist editor to the task screen. Requests, rights and dates go down from the
 * screen's state, the project and the row; summary changes come back as patches to the linked
 * entry, and an active drag is written to the screen's state.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { dataOrBody } from '@/data/api';
import type { Checklist } from '@/data/records';
import { ChecklistInlineDetail } from '@/features/checklists';
import { linkedKey } from '../rules/linked-entries';
import type { LinkedRow } from '../rules/tree-rows';
import { patchLinked } from '../store/changes';
import { useIsSelecting, useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { useMissingItem } from './useMissingItem';

/** Milliseconds for the keyboard to come up. */
const FIELD_DELAY_MS = 120;

/** A linked checklist in its place below its row. */
export function UnfoldedChecklist({ row, style }: { row: LinkedRow; style?: StyleProp<ViewStyle> }) {
  const { owner, entry, task } = row;
  const { item } = entry;
  const { data, screen, isTrash, keepFocusedInputVisible } = useTaskScreen();
  const key = linkedKey(owner, entry);
  const isSelecting = useIsSelecting();
  const refreshKey = useScreen((state) => state.refreshKey);
  // Requests are stored by linked key, so one row's request does not reach another checklist. 0
  // stands for none so far.
  const addRequest = useScreen((state) => state.checklistAddRequests[key] ?? 0);
  const isFresh = useScreen((state) => state.freshLinkedId === item._id);
  const requireApproval = useProject(({ project }) => !!project?.requireTaskApproval);
  // False in the trash whatever the project allows, and false while there is no project.
  const canReview = useProject(({ project }) => !isTrash && !!project?.canReviewTasks);
  // Takes the summary fields as well as the cleared mark for unseen changes, so the entry behind
  // the row follows the open checklist.
  const patch = (fields: Partial<typeof item>) =>
    data.accept(patchLinked(owner, 'checklist', item._id, fields));

  // An item without `_creationPromise` passes no `pendingCreation`. `taskDates` is undefined for a
  // checklist of the project; under a task, missing dates become null.
  return (
    <ChecklistInlineDetail
      checklistId={item._id}
      pendingCreation={item._creationPromise?.then(dataOrBody<Checklist>)}
      creationKey={item._creationKey}
      refreshKey={refreshKey}
      style={style}
      readOnly={isTrash || isSelecting}
      autoFocusAdd={isFresh}
      addRequest={addRequest}
      taskDates={task && { startDate: task.startDate ?? null, dueDate: task.dueDate ?? null }}
      review={{ requireApproval, canReview }}
      onSummaryChange={patch}
      onSeen={() => item.hasUnseenChanges && patch({ hasUnseenChanges: false })}
      onInputFocus={() => keepFocusedInputVisible(FIELD_DELAY_MS)}
      onDragActiveChange={(checklistDragActive) => screen.set({ checklistDragActive })}
      onMissing={useMissingItem(row)}
    />
  );
}
