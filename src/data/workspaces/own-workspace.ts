import { referenceId } from '../identity';
import type { Id, Reference } from '../records';
import { getWorkspaceState } from './store';

/** Where to keep a copy of a record: in its workspace, or in the personal one if the user may create nothing there. */
export function workspaceForCopy(workspace: Reference | undefined): Id | undefined {
  const { workspaces } = getWorkspaceState();
  const id = referenceId(workspace);
  const mayCreate = workspaces.some(({ _id, membership }) => _id === id && membership?.role !== 'guest');
  return mayCreate || workspaces.length === 0 ? id : workspaces.find(({ type }) => type === 'personal')?._id;
}
