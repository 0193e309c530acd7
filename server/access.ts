import type { ContentKind, Role } from './store/types.ts';

export type Right =
  | 'view'
  | 'edit'
  | 'delete'
  | 'share'
  | 'assign'
  | 'manage_permissions'
  | 'checklist.complete'
  | 'resource.transfer'
  | 'task.create';

type AccessSource =
  'owner' | 'workspace_owner' | 'workspace_admin' | 'project' | 'team' | 'assigned' | 'task_assignment';

const common: Right[] = ['view', 'edit', 'delete', 'share', 'assign', 'manage_permissions'];

export const allRights: Record<ContentKind, Right[]> = {
  project: [...common, 'checklist.complete', 'resource.transfer', 'task.create'],
  task: [...common, 'checklist.complete'],
  note: [...common, 'resource.transfer'],
  checklist: [...common, 'checklist.complete', 'resource.transfer'],
};

/** The rights of people who are named among a record's assignees or readers. */
export const listedRights: Record<ContentKind, Right[]> = {
  project: ['view', 'edit', 'task.create', 'checklist.complete'],
  task: ['view', 'edit', 'checklist.complete'],
  note: ['view', 'edit'],
  checklist: ['view', 'checklist.complete'],
};

/** All that decides one person's rights on one record. */
export interface Standing {
  isOwner?: boolean;
  /** The person can still get to the project, task or workspace that the record lies in. */
  reachesPlace?: boolean;
  /** Their role in the company workspace of the record. */
  role?: Role | null;
  /** Their rights on the project or task that holds the record. */
  container?: readonly Right[];
  /** Rights through each of their teams. */
  teams?: readonly (readonly Right[])[];
  share?: readonly Right[] | null;
  /** Named among the record's assignees or readers. */
  isListed?: boolean;
}

export interface Access {
  rights: Right[];
  source: AccessSource | null;
  isAssigned: boolean;
}

export function accessOf(kind: ContentKind, standing: Standing): Access {
  const { isOwner, reachesPlace, role, container, teams = [], share, isListed } = standing;
  const sources: [AccessSource, readonly Right[]][] = [];
  const add = (source: AccessSource, rights: readonly Right[]) => {
    if (rights.length > 0) sources.push([source, rights]);
  };

  if (isOwner && reachesPlace) add('owner', allRights[kind]);
  if (role === 'owner') add('workspace_owner', allRights[kind]);
  if (role === 'admin') add('workspace_admin', allRights[kind]);
  if (container) add('project', passedDown(container, kind));
  const inherited = sources.length;
  for (const rights of teams) add('team', rights);
  if (share) add('assigned', ['view', ...share]);
  if (isListed && kind === 'task') add('task_assignment', listedRights.task);
  else if (isListed && !share) add('assigned', listedRights[kind]);

  const held = new Set(sources.flatMap(([, rights]) => rights));
  if (kind === 'checklist' && held.has('edit')) held.add('checklist.complete');
  const source = sources.find(([, rights]) => rights.includes('edit')) ?? sources[0];
  return {
    rights: allRights[kind].filter((right) => held.has(right)),
    source: source?.[0] ?? null,
    isAssigned: !isOwner && sources.length > inherited,
  };
}

/** The rights on a record that follow from those on the project or task that holds it. */
function passedDown(container: readonly Right[], kind: ContentKind): Right[] {
  const rights = new Set<Right>(container.filter((right) => right !== 'task.create'));
  if (rights.has('edit')) rights.add('checklist.complete');
  return allRights[kind].filter((right) => rights.has(right));
}

export const canCreateIn = (role: Role | null) => role !== null && role !== 'guest';
export const canManage = (role: Role | null) => role === 'owner' || role === 'admin';
export const canSeeMembers = (role: Role | null) => role !== null && role !== 'guest';
