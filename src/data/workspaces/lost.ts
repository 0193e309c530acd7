import { watchNamedWorkspaces } from '../app-data';
import { referenceId } from '../identity';
import { getWorkspaceState } from './store';

/**
 * Calls back when the server names one of the shown workspaces no more: it was deleted, or the person
 * removed from it. Returns a function that ends it.
 */
export const watchLostWorkspaces = (onLost: () => void): (() => void) =>
  watchNamedWorkspaces((named) => {
    const ids = new Set(named.map(referenceId));
    if (getWorkspaceState().workspaces.some((shown) => !ids.has(referenceId(shown)))) onLost();
  });
