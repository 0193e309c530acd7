import { watchNamedWorkspaces } from '../app-data';
import { referenceId } from '../identity';
import { accessibleWorkspaceState } from './filters';
import { getWorkspaceState } from './store';

/**
 * Calls `onChange` when the server lists other workspaces than the shown ones: one was deleted, or the user has joined
 * one elsewhere or was removed from it. Returns a function that unsubscribes.
 */
export const watchJoinedOrLostWorkspaces = (onChange: () => void): (() => void) =>
  watchNamedWorkspaces((named) => {
    const { userId, workspaces: shown } = getWorkspaceState();
    const ids = new Set(accessibleWorkspaceState([...named], []).workspaces.map(referenceId));
    const areShown = shown.length === ids.size && shown.every((workspace) => ids.has(referenceId(workspace)));
    // Without a user, the first load is still under way.
    if (userId && !areShown) onChange();
  });
