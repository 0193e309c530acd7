export { useListRow, useSwipeShield } from './ListCell';
export { RowList, type RowListHandle } from './RowList';
export type { DragEnd } from './useRowLift';
