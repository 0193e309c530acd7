import type { ResourceAction } from '../records';
import type { Classification, Fields } from './ledger/operation';
import { QueueRefusal } from './ledger/refusal';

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
