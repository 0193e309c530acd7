import type { Id, ResourceAction } from '../records';
import type { Classification, Fields, OfflineOperation } from './ledger/operation';
import { QueueRefusal } from './ledger/refusal';
import { METADATA_KEYS } from './metadata-keys';

const PEOPLE_FIELDS = ['assignees', 'sharedWith', 'members', 'ownerUserId'];

const differs = (one: unknown, other: unknown) => JSON.stringify(one) !== JSON.stringify(other);

/** Refuses changes that the user has no right to, and changes of who has access: the server decides those. */
export function refuseWhatNeedsTheServer(
  { operationType }: Classification,
  body: Fields,
  stored: Fields | null,
  shown: Fields | null,
  wasSent: boolean,
): void {
  // What the server has refused by now may hold words that the user must not lose: it becomes a conflict.
  if (operationType !== 'create' && !wasSent) refuseWithoutRight(operationType, stored, shown);
  const isRefused = (name: string) => {
    if (!(name in body)) return false;
    if (operationType !== 'create') return differs(body[name], stored?.[name]);
    return !(Array.isArray(body[name]) && body[name].length === 0);
  };
  const movesWorkspace = operationType !== 'create' && isRefused('workspaceId');
  if (movesWorkspace || PEOPLE_FIELDS.some(isRefused)) throw new QueueRefusal('OFFLINE_ASSIGNMENT_DISABLED');
}

/**
 * Refuses a change of who has access, cut off by the end of an earlier run, if the queue holds a later one: that would
 * be undone. The queue takes those that leave the people of the stored copy as they are.
 */
export function refuseReplacedPeople(
  operations: readonly OfflineOperation[],
  resourceId: Id,
  body: Fields,
  key: string,
): void {
  const names = Object.keys(body).filter((name) => !METADATA_KEYS.includes(name));
  // Keys begin with the time. The last one is that of the newest change in the operation.
  const isLater = ({ payload }: OfflineOperation) =>
    String(payload.clientOperationId ?? '')
      .split(' ')
      .at(-1)! > key;
  const isReplaced = operations.some(
    (operation) =>
      operation.resource_id === resourceId &&
      isLater(operation) &&
      names.every((name) => PEOPLE_FIELDS.includes(name) && name in operation.payload),
  );
  if (names.length > 0 && isReplaced) throw new QueueRefusal('OFFLINE_ASSIGNMENT_DISABLED');
}

/**
 * The stored copy may lack a right that the user got since: when a project is shared, its tasks get new rights,
 * but no new revision. So the copy on the screen must lack it too.
 */
function refuseWithoutRight(operationType: string, stored: Fields | null, shown: Fields | null): void {
  const needed: ResourceAction =
    operationType === 'trash' ? 'delete' : operationType === 'progress' ? 'checklist.complete' : 'edit';
  const isLacking = (record: Fields | null) =>
    Array.isArray(record?.effectivePermissions) && !record.effectivePermissions.includes(needed);
  if (isLacking(stored) && (!shown || isLacking(shown))) throw new QueueRefusal('OFFLINE_PERMISSION_DENIED');
}
