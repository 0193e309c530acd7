import { canCreateIn, type Right } from '../access.ts';
import type { Call } from '../calls.ts';
import { isActive, linkedTo } from '../records/linked.ts';
import { againstRule, forbidden, gone } from '../refusals.ts';
import type { Content, LinkedContent, Project, Task } from '../store/types.ts';
import { findToChange, hasLostWorkspace, needOne, workspaceRevoked } from './records.ts';
import { Viewer } from './viewer.ts';

/** Where a note or checklist lies. A task implies its project, and both their workspace. */
export interface Place {
  workspaceId: string;
  projectId: string | null;
  taskId: string | null;
}

type Move = Place & Pick<LinkedContent, 'linkOrder' | 'movedBy'>;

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

/** Takes a note or checklist to another place, as far as the caller may. */
export function moveTo(call: Call, record: LinkedContent, place: Place): Move {
  needOne(call, record, [record.workspaceId === place.workspaceId ? 'edit' : 'resource.transfer']);
  refuseTaking(call, record, place);
  if (!record.archivedAt) refuseTakenSlot(call, { id: record.id, kind: record.kind, ...place });
  const movedBy = { userId: call.user.id, rights: call.viewer.access(record).rights };
  return { ...place, ...into(record, place.workspaceId), linkOrder: null, movedBy };
}

/** Whoever may only edit something can't take it where they could do more with it, nor out of its owner's sight. */
export function refuseTaking({ env, viewer }: Call, record: LinkedContent, place: Place) {
  const { data } = env;
  const [old, next] = [data.projects.get(record.projectId), data.projects.get(place.projectId)];
  if (viewer.can(record, 'resource.transfer') || (old && viewer.can(old, 'resource.transfer'))) return;
  const isGained = (right: Right) => next && viewer.can(next, right) && !viewer.can(record, right);
  if (next !== old && (['resource.transfer', 'delete', 'share'] as const).some(isGained))
    throw againstRule(`Only those who manage this ${record.kind} can move it into this project.`);
  const isSeenByOwner = (row: Content) => new Viewer(data, record.ownerId).can(row, 'view');
  if (isSeenByOwner(record) && !isSeenByOwner({ ...record, ...place }))
    throw againstRule(`The person who made this ${record.kind} could not see it there.`);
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
