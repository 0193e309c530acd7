import type { Call } from '../calls.ts';
import { unreadable } from '../refusals.ts';
import { moveTo, type Place, placeToCreateIn, refuseTakenSlot } from '../rules/places.ts';
import { target, targetInAnyState } from '../rules/records.ts';
import type { State } from '../rules/scope.ts';
import { archive, deleteForever, restore, trash, unarchive } from '../rules/states.ts';
import type { Action, LinkedContent } from '../store/types.ts';

// What the calls of notes and checklists have in common.

type OfKind<K extends LinkedContent['kind']> = Extract<LinkedContent, { kind: K }>;

export const stateAsked = ({ query }: Call): State =>
  query.scope === 'archive' || query.scope === 'trash' ? query.scope : 'active';

export function changeState<K extends LinkedContent['kind']>(call: Call, kind: K): OfKind<K> {
  const action = call.body.choice('action', ['archive', 'unarchive', 'restore']);
  if (!action) throw unreadable(`Please say what should happen to the ${kind}.`);
  if (action === 'restore') return restore(call, targetInAnyState(call, kind, 'edit', 'delete'));
  const record: OfKind<K> = target(call, kind, 'edit', 'delete');
  return action === 'archive' ? archive(call, record) : unarchive(call, record);
}

export function removeRecord(call: Call, kind: LinkedContent['kind']) {
  const record = targetInAnyState(call, kind, 'delete');
  if (call.body.flag('permanent')) deleteForever(call, record);
  else trash(call, record);
  return { ok: true };
}

/** The changes if the body links the record to another task or project; undefined if it doesn't. */
export function readMove(call: Call, record: LinkedContent) {
  const given = { taskId: call.body.reference('taskId'), projectId: call.body.reference('projectId') };
  const projectId = given.projectId === undefined ? record.projectId : given.projectId;
  const ownTask = projectId === record.projectId ? record.taskId : null;
  const taskId = given.taskId === undefined ? ownTask : given.taskId;
  if (taskId === record.taskId && (taskId || projectId === record.projectId)) return undefined;
  return moveTo(call, record, placeToCreateIn(call, { taskId, projectId, workspaceId: record.workspaceId }));
}

/** The action that the activity list shows for a PUT, which can also archive or move a record. */
export function actionOf({ archivedAt, ...changes }: Partial<LinkedContent>): Action {
  if (archivedAt !== undefined) return archivedAt ? 'archived' : 'unarchived';
  return changes.linkOrder === undefined ? 'updated' : 'moved';
}

/** The changes if the body's `status` archives or unarchives the record; undefined if it doesn't. */
export function readArchived(call: Call, record: LinkedContent, archivedStatus: string, place?: Place) {
  const status = call.body.choice('status', ['active', archivedStatus]);
  if (!status || (status === 'active') === (record.archivedAt === null)) return undefined;
  if (status !== 'active') return { archivedAt: call.env.stamp() };
  refuseTakenSlot(call, { ...record, ...place });
  return { archivedAt: null };
}
