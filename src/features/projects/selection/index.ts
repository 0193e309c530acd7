export { bulkAssignments, peopleOnAny } from '@/data/bulk-people';
export { CLOSING_CELL, ClosingCell, ClosingFooter, withClosingCell } from './ClosingArea';
export { bulkOperations, RESOURCE_CALLS } from './resource-calls';
export {
  type ChecklistItem,
  type NoteItem,
  type ProjectItem,
  type ResourceItem,
  resourceKey,
  type TaskItem,
  tagged,
} from './resource-item';
export { explainRestoreLimit } from './restore-limit';
export { type SelectionAction, SelectionActions } from './SelectionActions';
export type { Selection } from './selection';
export { type GuardedAction, type Question, useGuardedAction } from './useGuardedAction';
export { useIsSelected, useIsSelecting, useSelectedKeys, useSelection } from './useSelection';
