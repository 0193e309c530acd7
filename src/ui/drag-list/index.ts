export { useDragRow } from './DragCell';
export { type DragEnd, DragList, type DragListHandle } from './DragList';
