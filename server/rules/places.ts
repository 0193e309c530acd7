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

type Move = Place & Pick<LinkedContent, 'linkOrder' | 'movedWith'>;

/** A requested place: fields that are left out follow from the others. */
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

/** The changes that move a note or checklist elsewhere. Refuses a move that the caller may not make. */
export function moveTo(call: Call, record: LinkedContent, place: Place): Move {
  needOne(call, record, [record.workspaceId === place.workspaceId ? 'edit' : 'resource.transfer']);
  refuseTaking(call, record, place.projectId);
  refuseHiding(call, record, place);
  if (!record.archivedAt) refuseTakenSlot(call, { id: record.id, kind: record.kind, ...place });
  const movedWith = call.viewer.access(record).rights;
  return { ...place, ...into(record, place.workspaceId), linkOrder: null, movedWith };
}

/** Those who manage a record or the project that it lies in may take it wherever they like. */
const isManager = ({ env, viewer }: Call, record: LinkedContent) =>
  [record, env.data.projects.get(record.projectId)].some(
    (row) => row && viewer.can(row, 'resource.transfer'),
  );

/** Whoever may only edit something can't take it into a project where they could do more with it. */
export function refuseTaking(call: Call, record: LinkedContent, projectId: string | null) {
  const { env, viewer } = call;
  const next = env.data.projects.get(projectId);
  if (!next || projectId === record.projectId || isManager(call, record)) return;
  const isGained = (right: Right) => viewer.can(next, right) && !viewer.can(record, right);
  if ((['resource.transfer', 'delete', 'share'] as const).some(isGained))
    throw againstRule(`Only those who manage this ${record.kind} can move it into this project.`);
}

/** Whoever may only edit something can't move it to where its owner can't see it. */
function refuseHiding(call: Call, record: LinkedContent, place: Place) {
  const isSeenByOwner = (row: Content) => new Viewer(call.env.data, record.ownerId).can(row, 'view');
  if (isManager(call, record) || !isSeenByOwner(record) || isSeenByOwner({ ...record, ...place })) return;
  throw againstRule(`The person who made this ${record.kind} could not see it there.`);
}

/** A task or project can have one active note and one active checklist. */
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
