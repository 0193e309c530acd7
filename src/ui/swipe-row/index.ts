export type { SwipeAction } from './SwipeActionsPanel';
export { SwipeActionsRow } from './SwipeActionsRow';
