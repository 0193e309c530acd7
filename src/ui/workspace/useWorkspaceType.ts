/*
 * Finds the type of a record's workspace: one given on the record wins, else the context's
 * workspaces are searched by id. Undefined if neither has it.
 */
import { referenceId } from '@/data/identity';
import type { Reference, Workspace } from '@/data/records';
import { useWorkspace } from './context';

type Placed = { workspaceId?: Reference; workspaceType?: Workspace['type'] } | null | undefined;

export function useWorkspaceType(record: Placed): Workspace['type'] | undefined {
  const { workspaces } = useWorkspace();
  const id = referenceId(record?.workspaceId);
  return record?.workspaceType ?? workspaces.find((workspace) => workspace._id === id)?.type;
}
