export type { BottomNavAction, BottomNavItem, ContentFilterOption } from './types';
export { WorkspaceBottomNavigation } from './WorkspaceBottomNavigation';
