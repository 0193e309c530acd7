import { referenceId } from '../identity';
import type { Id, Reference } from '../records';
import { getWorkspaceState } from './store';

/** Where to keep a copy of a record: in its workspace, or in the personal one if the user isn't a member there. */
export function workspaceForCopy(workspace: Reference | undefined): Id | undefined {
  const { workspaces } = getWorkspaceState();
  const id = referenceId(workspace);
  const isMember = workspaces.length === 0 || workspaces.some(({ _id }) => _id === id);
  return isMember ? id : workspaces.find(({ type }) => type === 'personal')?._id;
}
