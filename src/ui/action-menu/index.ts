export { ActionMenu } from './ActionMenu';
export type { MenuAction } from './actions';
export { closeMenuOnTouch, dismissActiveActionMenu } from './active-menu';
