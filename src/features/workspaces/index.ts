export type { CreateTarget } from './create-target/choices';
export { default as WorkspaceCreateTarget } from './create-target/WorkspaceCreateTarget';
export { DeletedWorkspacesScreen } from './deleted/DeletedWorkspacesScreen';
export { FriendsScreen } from './friends/FriendsScreen';
export { SentInvitationsScreen } from './invitations/SentInvitationsScreen';
export { useVerificationLink } from './invitations/useVerification';
export { WorkspaceRouteGate } from './route-gate/WorkspaceRouteGate';
export { outdateSettings } from './settings/settings-store';
export { WorkspaceSettingsScreen } from './settings/WorkspaceSettingsScreen';
