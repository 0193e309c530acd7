import type { AppDataFilter, WorkspaceFilter } from '../api';
import { referenceId } from '../identity';
import type { Workspace } from '../records';

export const ALL_FILTER: Readonly<WorkspaceFilter> = Object.freeze({ id: 'all', type: 'all', label: 'Tümü' });
export const PERSONAL_FILTER: Readonly<WorkspaceFilter> = Object.freeze({
  id: 'personal',
  type: 'personal',
  label: 'Kişisel',
});

/** Identifies an entry of the workspace switcher. */
export const filterIdentity = (filter: WorkspaceFilter): string =>
  String(filter.workspaceId || filter.id || (filter.type === 'personal' ? 'personal' : 'all'));

export const scopedWorkspaceId = (filter: WorkspaceFilter): string =>
  String(filter.workspaceId || (filter.type === 'company' && filter.id) || '');

/** The scope of the content that is read while this entry is chosen. */
export function appDataFilterOf(filter: WorkspaceFilter): AppDataFilter {
  const workspaceId = scopedWorkspaceId(filter);
  if (workspaceId) return { workspaceId };
  return filter.type === 'personal' ? { access: 'personal', scopeWorkspaceId: null } : { access: 'all' };
}

type MaybeInvited = Workspace & { memberStatus?: string };

function isMember(workspace: MaybeInvited): boolean {
  const status = (workspace.membership?.status || workspace.memberStatus || '').toLowerCase();
  return status !== 'pending' && status !== 'invited';
}

const allEntryOf = (filters: readonly WorkspaceFilter[]) =>
  filters.find((filter) => filter.type === 'all') ?? ALL_FILTER;
const personalEntryOf = (filters: readonly WorkspaceFilter[]) =>
  filters.find((filter) => filter.type === 'personal') ?? PERSONAL_FILTER;

export type WorkspaceLists = { workspaces: Workspace[]; filters: WorkspaceFilter[] };

/** Leaves out workspaces to which the user is only invited. There is always at least one entry. */
export function accessibleWorkspaceState(
  workspaces: Workspace[],
  filters: WorkspaceFilter[],
): WorkspaceLists {
  const open = workspaces.filter(isMember);
  const ids = new Set(open.map((workspace) => referenceId(workspace)));
  ids.delete('');
  const entries = filters.filter((filter) => filter.type !== 'company' || ids.has(scopedWorkspaceId(filter)));
  return { workspaces: open, filters: entries.length > 0 ? entries : [ALL_FILTER] };
}

export function selectedWorkspaceFilter(
  filters: readonly WorkspaceFilter[],
  wantedIdentity: string | null,
  preferAll: boolean,
): WorkspaceFilter {
  if (preferAll) return allEntryOf(filters);
  const personal = personalEntryOf(filters);
  const identity = wantedIdentity || filterIdentity(personal);
  return filters.find((filter) => filterIdentity(filter) === identity) ?? personal;
}

/** The entry that stands for a workspace, or the personal one for none. */
export const filterOfWorkspace = (
  filters: readonly WorkspaceFilter[],
  workspace: Workspace | null,
): WorkspaceFilter =>
  (workspace && filters.find((filter) => scopedWorkspaceId(filter) === String(workspace._id))) ??
  (workspace ? PERSONAL_FILTER : personalEntryOf(filters));

const SCOPED_PATHS = new Set([
  '/project-notes',
  '/notes',
  '/checklists',
  '/assigned',
  '/archive',
  '/trash',
  '/calendar',
  '/reminders',
  '/messages',
]);

/** The entry that counts at `path`: the chosen one on screens that show one workspace, else "all". */
export const filterInForce = (
  path: string,
  chosen: WorkspaceFilter,
  filters: readonly WorkspaceFilter[],
): WorkspaceFilter =>
  path.startsWith('/workspaces/') || SCOPED_PATHS.has(path) ? chosen : allEntryOf(filters);
