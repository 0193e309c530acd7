import type { CreatableWorkspace, WorkspaceFilter } from '@/data/api';
import type { Id, Workspace } from '@/data/records';

/** A workspace that takes new items. The server sends either `id` or `_id`; here both are set. */
export type CreateTarget = CreatableWorkspace & { id: Id; _id: Id };

export const createTargets = (entries: unknown): CreateTarget[] =>
  (Array.isArray(entries) ? (entries as CreatableWorkspace[]) : []).map((entry) => {
    const id = String(entry.id || entry._id || '');
    return { ...entry, id, _id: id };
  });

/** If the server can't be reached: the stored workspaces in which the user isn't a guest. */
export const storedTargets = (workspaces: readonly Workspace[]): CreateTarget[] =>
  createTargets(workspaces.filter(({ membership }) => membership?.role !== 'guest'));

/** The workspace to take without asking: the one that is shown, or the only one. */
export function plainChoice(targets: readonly CreateTarget[], filter: WorkspaceFilter): CreateTarget | null {
  const wanted = String(filter.workspaceId || (filter.type === 'company' && filter.id) || '');
  const onShow =
    filter.type === 'personal'
      ? targets.find(({ type }) => type === 'personal')
      : targets.find(({ id }) => wanted !== '' && id === wanted);
  return onShow ?? (targets.length === 1 ? targets[0]! : null);
}
