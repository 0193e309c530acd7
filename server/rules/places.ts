import { canCreateIn } from '../access.ts';
import type { Call } from '../calls.ts';
import { isActive, linkedTo } from '../records/linked.ts';
import { againstRule, forbidden, gone } from '../refusals.ts';
import type { Content, LinkedContent, Project, Task } from '../store/types.ts';
import { findToChange, hasLostWorkspace, workspaceRevoked } from './records.ts';

/** Where a note or checklist lies. A task implies its project, and both their workspace. */
export interface Place {
  workspaceId: string;
  projectId: string | null;
  taskId: string | null;
}

/** A wish for a place: what it leaves out follows from the rest. */
export type Target = { [key in keyof Place]?: string | null };

/** A workspace in which the caller may create something of their own; the personal one by default. */
export function workspaceToCreateIn(call: Call, workspaceId: string | null | undefined): string {
  if (!workspaceId) return call.viewer.personalWorkspace().id;
  if (!call.env.data.workspaces.get(workspaceId)) throw gone('workspace');
  if (canCreateIn(call.viewer.role(workspaceId))) return workspaceId;
  throw hasLostWorkspace(call.viewer, workspaceId) ? workspaceRevoked() : forbidden();
}

/** A place where the caller may put a note or checklist. */
export function placeToCreateIn(call: Call, target: Target): Place {
  const owner = ownerToLinkTo(call, target.taskId, target.projectId);
  if (!owner)
    return { workspaceId: workspaceToCreateIn(call, target.workspaceId), projectId: null, taskId: null };
  return placeIn(owner);
}

const placeIn = (owner: Project | Task): Place => ({
  workspaceId: owner.workspaceId,
  projectId: owner.kind === 'task' ? owner.projectId : owner.id,
  taskId: owner.kind === 'task' ? owner.id : null,
});

/** Teams belong to a workspace, so their shares end when a record leaves it. */
export const into = (record: Content, workspaceId: string) =>
  record.workspaceId === workspaceId ? {} : { workspaceId, teamShares: [] };

function ownerToLinkTo(call: Call, taskId?: string | null, projectId?: string | null): Project | Task | null {
  if (taskId) return findToChange(call, 'task', taskId, 'edit');
  return projectId ? findToChange(call, 'project', projectId, 'edit') : null;
}

/** Whoever may only edit something can't take it into a project where they decide about it. */
export function refuseTaking({ env, viewer }: Call, record: LinkedContent, projectId: string | null) {
  if (!projectId || projectId === record.projectId) return;
  const { projects } = env.data;
  const isOwnTo = (row: Content | undefined) => row !== undefined && viewer.can(row, 'resource.transfer');
  if (!isOwnTo(projects.get(projectId)) || isOwnTo(record) || isOwnTo(projects.get(record.projectId))) return;
  throw againstRule(`Only those who manage this ${record.kind} can move it into this project.`);
}

/** An owner holds one active note and one active checklist. */
export function refuseTakenSlot(call: Call, record: Pick<LinkedContent, 'id' | 'kind'> & Place) {
  const { data } = call.env;
  const owner = data.tasks.get(record.taskId) ?? data.projects.get(record.projectId);
  if (!owner) return;
  const other = linkedTo(data, owner).find(
    (row) => row.kind === record.kind && row.id !== record.id && isActive(row),
  );
  if (!other) return;
  const what = owner.kind === 'task' ? 'task' : 'project';
  throw againstRule(`This ${what} has a ${record.kind} of its own already.`, 'LINKED_RESOURCE_LIMIT');
}
