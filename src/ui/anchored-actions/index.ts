export type { HeaderAction } from './ActionButton';
export { afterMenuClose, anchoredMenuPosition, measureMenuAnchor } from './measure';
export { estimatedMenuHeight, type MenuPosition } from './placement';
export { ResourceHeaderActions } from './ResourceHeaderActions';
