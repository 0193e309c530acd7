export { closeOpenSwipeRow } from './open-rows';
export type { SwipeAction } from './SwipeActionsPanel';
export { SwipeActionsRow } from './SwipeActionsRow';
