export { cardFooterLabel } from './card-footer';
export { appDataFilterOf, filterInForce, scopedWorkspaceId } from './filters';
export { watchJoinedOrLostWorkspaces } from './joined-or-lost';
export { workspaceForCopy } from './own-workspace';
export { refreshWorkspaces } from './refresh';
export { selectFilter, selectWorkspace } from './selection';
export { clearWorkspaceSession } from './session';
export { getWorkspaceState, subscribeWorkspaces } from './store';
export { keepDataWarm } from './warm-up';
