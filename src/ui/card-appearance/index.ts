export { Gradient } from './Gradient';
export { ProjectCardAppearanceModal } from './ProjectCardAppearanceModal';
export { useWorkspaceCardAppearance, WorkspacePageContext } from './useWorkspaceCardAppearance';
export { WorkspaceHeaderBackdrop, WorkspaceTitleMarker } from './WorkspaceHeader';
