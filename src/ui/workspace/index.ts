export { useWorkspace, WorkspaceContext } from './context';
export { useCardFooterLabel } from './useCardFooterLabel';
export { useWorkspaceType } from './useWorkspaceType';
