export { useWorkspace, WorkspaceContext, type WorkspaceContextValue } from './context';
export { useCardFooterLabel } from './useCardFooterLabel';
export { useWorkspaceType } from './useWorkspaceType';
