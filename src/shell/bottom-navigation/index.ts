export { BarButton, type BarEntry } from './BarButton';
export { BarFrame } from './BarFrame';
export { FloatingMenu } from './FloatingMenu';
export type { BottomNavAction, BottomNavItem, ContentFilterOption } from './types';
export { useHomeButton } from './useHomeButton';
export { WorkspaceBottomNavigation } from './WorkspaceBottomNavigation';
