import { watchNamedWorkspaces } from '../app-data';
import { referenceId } from '../identity';
import { getWorkspaceState } from './store';

/**
 * Calls `onLost` when the server no longer lists one of the shown workspaces: it was deleted, or the user was
 * removed from it. Returns a function that unsubscribes.
 */
export const watchLostWorkspaces = (onLost: () => void): (() => void) =>
  watchNamedWorkspaces((named) => {
    const ids = new Set(named.map(referenceId));
    if (getWorkspaceState().workspaces.some((shown) => !ids.has(referenceId(shown)))) onLost();
  });
