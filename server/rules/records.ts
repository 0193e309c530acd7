import type { Right } from '../access.ts';
import type { Call } from '../calls.ts';
import { show } from '../records/content.ts';
import { forbidden, gone, Refusal } from '../refusals.ts';
import { nextRevision, refuseStale } from '../repeats.ts';
import type { Action, Content, ContentBase, ContentKind, Project } from '../store/types.ts';
import { recordActivity } from './activity.ts';
import { newContent } from './defaults.ts';
import { tellNewPeople } from './notices.ts';
import { putInStep } from './reminders/planning.ts';
import type { Viewer } from './viewer.ts';

type OfKind<K extends ContentKind> = Extract<Content, { kind: K }>;

/** A record that the caller may see, in any state. */
export function find<K extends ContentKind>(call: Call, kind: K, id: string | null | undefined): OfKind<K> {
  const record = id ? call.env.data.find(kind, id) : undefined;
  if (!record) throw gone(kind);
  if (!call.viewer.can(record, 'view')) throw noAccess(call.viewer, record);
  return record as OfKind<K>;
}

/** A project that the caller may see, if only in the limited view for people who can see one of its tasks. */
export function findProject(call: Call, id: string | null | undefined): Project {
  const project = call.env.data.projects.get(id);
  return project && call.viewer.isLimitedTo(project) ? project : find(call, 'project', id);
}

/** A record on which the caller has at least one of `rights`. Refuses what lies in the trash. */
export function findToChange<K extends ContentKind>(
  call: Call,
  kind: K,
  id: string | null | undefined,
  ...rights: Right[]
): OfKind<K> {
  const record = find(call, kind, id);
  needOne(call, record, rights);
  if (record.deletedAt) throw gone(kind);
  return record;
}

/** The record named in the body. Refused if the change was made on an outdated copy. */
export function target<K extends ContentKind>(call: Call, kind: K, ...rights: Right[]): OfKind<K> {
  const record = findToChange(call, kind, call.body.reference('id'), ...rights);
  refuseStale(call, record, () => show(call.viewer, record));
  return record;
}

/** As `target`, for restoring and deleting, which also reach into the trash. */
export function targetInAnyState<K extends ContentKind>(call: Call, kind: K, ...rights: Right[]): OfKind<K> {
  const record = find(call, kind, call.body.reference('id'));
  needOne(call, record, rights);
  refuseStale(call, record, () => show(call.viewer, record));
  return record;
}

export function needOne(call: Call, record: Content, rights: Right[]) {
  if (!rights.some((right) => call.viewer.can(record, right))) throw forbidden();
}

/** On this refusal the app deletes its copy of the record, or of the workspace if no access to it is left. */
export function noAccess(viewer: Viewer, record: Content): Refusal {
  return hasLostWorkspace(viewer, record.workspaceId) ? workspaceRevoked() : forbidden();
}

export const workspaceRevoked = () =>
  new Refusal(403, 'WORKSPACE_ACCESS_REVOKED', 'You no longer have access to this workspace.');

export function hasLostWorkspace(viewer: Viewer, workspaceId: string): boolean {
  const { data } = viewer;
  if (data.workspaces.get(workspaceId)?.type !== 'company' || viewer.role(workspaceId)) return false;
  const tables = [data.projects, data.tasks, data.notes, data.checklists];
  return !tables.some((table) => table.by('workspace', workspaceId).some((row) => viewer.hasPart(row)));
}

type New<T extends Content> = Omit<T, Exclude<keyof ContentBase, 'people' | 'workspaceId'>> &
  Partial<ContentBase>;

export function create<T extends Content>(call: Call, fields: New<T>): T {
  const at = call.env.stamp();
  const record = {
    ...newContent,
    id: call.env.id(),
    ...nextRevision(call),
    createdAt: at,
    updatedAt: at,
    ownerId: call.user.id,
    ...fields,
  } as unknown as T;
  call.env.data.put(record);
  recordActivity(call, 'created', null, record);
  tellNewPeople(call, null, record);
  return record;
}

/** Stores a change of the record's own fields or state: the record gets a new revision. */
export function revise<T extends Content>(
  call: Call,
  record: T,
  changes: Partial<T>,
  action?: Action | null,
): T {
  return touch(call, record, { ...changes, ...nextRevision(call, record) }, action);
}

/** Stores a change such as an order or a tick: the record gets a new `updatedAt`, but no new revision. */
export function touch<T extends Content>(
  call: Call,
  record: T,
  changes: Partial<T>,
  /** The change's name in the activity list. null: not listed, as when it follows from another change. */
  action: Action | null = 'updated',
): T {
  const after = { ...record, ...changes, updatedAt: call.env.stamp(record.updatedAt) };
  putInStep(call.env, record, after);
  if (action) recordActivity(call, action, record, after);
  tellNewPeople(call, record, after);
  return after;
}
