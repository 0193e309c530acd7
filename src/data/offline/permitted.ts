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
): void {
  if (operationType !== 'create') refuseWithoutRight(operationType, stored);
  const isRefused = (name: string) => {
    if (!(name in body)) return false;
    if (operationType !== 'create') return differs(body[name], stored?.[name]);
    return !(Array.isArray(body[name]) && body[name].length === 0);
  };
  const movesWorkspace = operationType !== 'create' && isRefused('workspaceId');
  if (movesWorkspace || PEOPLE_FIELDS.some(isRefused)) throw new QueueRefusal('OFFLINE_ASSIGNMENT_DISABLED');
}

function refuseWithoutRight(operationType: string, stored: Fields | null): void {
  const rights = stored?.effectivePermissions;
  if (!Array.isArray(rights)) return;
  const needed: ResourceAction =
    operationType === 'trash' ? 'delete' : operationType === 'progress' ? 'checklist.complete' : 'edit';
  if (!rights.includes(needed)) throw new QueueRefusal('OFFLINE_PERMISSION_DENIED');
}
