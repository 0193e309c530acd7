import type { Id, ResourceAction, ResourceType } from '../../records';
import type { Fields } from '../ledger/operation';
import { NEEDS_APPROVAL, underApproval } from './approval-mark';

const CONTENT: ResourceAction[] = ['view', 'edit', 'delete', 'share', 'assign', 'manage_permissions'];

/** What the server will grant the creator of a record. */
const CREATOR_RIGHTS: Record<ResourceType, ResourceAction[]> = {
  project: [...CONTENT, 'checklist.complete', 'resource.transfer', 'task.create'],
  task: [...CONTENT, 'checklist.complete'],
  note: [...CONTENT, 'resource.transfer'],
  checklist: [...CONTENT, 'checklist.complete', 'resource.transfer'],
};

// Fields that describe a change and aren't part of the record.
const BOOKKEEPING = ['action', 'baseRevision', 'clientOperationId', 'window', NEEDS_APPROVAL];

const ownFields = (body: Fields): Fields =>
  underApproval(
    body,
    Object.fromEntries(Object.entries(body).filter(([name]) => !BOOKKEEPING.includes(name))),
  );

/** A record that only this device knows, with all that its creator needs to go on working on it. */
export function createdCopy(type: ResourceType, id: Id, body: Fields, at: number): Fields {
  const time = new Date(at).toISOString();
  const links = type === 'project' || type === 'task' ? { linkedNotes: [], linkedChecklists: [] } : {};
  return {
    ...links,
    ...ownFields(body),
    _id: id,
    id,
    // The server numbers revisions from 1. So only changes by others lead to a conflict.
    __v: 1,
    createdAt: time,
    updatedAt: time,
    isOwnedByMe: true,
    effectivePermissions: CREATOR_RIGHTS[type],
    syncStatus: 'pending',
  };
}

const ARCHIVED_STATUS: Record<string, string> = {
  project: 'archived',
  note: 'archived',
  checklist: 'completed',
};

export const isArchivedStatus = (status: unknown): boolean => status === 'archived' || status === 'completed';

/** What a change sets in a known record, also whether the record is archived or in the trash. */
export function changedFields(
  type: ResourceType,
  id: Id,
  operationType: string,
  body: Fields,
  at: number,
): Fields {
  return {
    ...ownFields(body),
    // The items were changed on this revision. If the record got a newer one, the server would accept the
    // next save, though it lacks the items that others have added.
    ...(body.items && body.baseRevision != null ? { __v: Number(body.baseRevision) } : {}),
    ...stateFields(type, operationType, body),
    _id: id,
    id,
    updatedAt: new Date(at).toISOString(),
    syncStatus: 'pending',
  };
}

function stateFields(type: ResourceType, operationType: string, body: Fields): Fields {
  const archived = ARCHIVED_STATUS[type];
  switch (operationType) {
    case 'trash':
      return { isDeleted: true };
    case 'archive':
      return { isArchived: true, ...(archived ? { status: archived } : {}) };
    case 'unarchive':
    case 'restore':
      return { isArchived: false, isDeleted: false, ...(archived ? { status: 'active' } : {}) };
    default:
      return archived && body.status ? { isArchived: isArchivedStatus(body.status) } : {};
  }
}
