import { referenceId } from '../identity';
import type { Reference, Workspace } from '../records';

type Placed = { workspaceId?: Reference; workspaceName?: string | null; workspaceType?: string | null };
type Surroundings = { workspaces: readonly Workspace[]; activeWorkspace: Workspace | null };

/** A card's last line: where its record belongs, or who assigned it. Null if the screen says so anyway. */
export function cardFooterLabel(
  resource: Placed | null | undefined,
  { workspaces, activeWorkspace }: Surroundings,
  assignedByLabel?: string | null,
  scopeLabel?: string | null,
): string | null {
  const reference = resource?.workspaceId;
  const embedded: Partial<Workspace> = typeof reference === 'object' && reference ? reference : {};
  const id = referenceId(reference);
  const workspace = id ? workspaces.find((candidate) => String(candidate._id) === id) : undefined;
  const name = workspace?.name || embedded.name || resource?.workspaceName;
  const type = workspace?.type || embedded.type || resource?.workspaceType;
  const isHere = id !== '' && id === String(activeWorkspace?._id);

  if (type === 'company' && name) return isHere ? null : name;
  if (assignedByLabel) return assignedByLabel;
  return isHere && scopeLabel === name ? null : scopeLabel || null;
}
