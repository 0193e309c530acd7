import { now } from '@/platform/clock';
import { type Fields, type Ledger, newLocalId, newOperationId, type OfflineOperation } from '../offline';
import type { SyncConflict } from './list-conflicts';

const CONTENT = ['title', 'richContent', 'drawingData', 'images'];

const contentOf = (...copies: (Fields | null)[]): Fields =>
  Object.fromEntries(
    Object.entries(Object.assign({}, ...copies) as Fields).filter(([name]) => CONTENT.includes(name)),
  );

/**
 * Saves a refused note as a new one of its own, without its links and people. When the note itself
 * was refused, the copy takes its place: later changes go into it, and its old id leads there.
 */
export function withCopyOfNote(ledger: Ledger, refused: OfflineOperation, conflict: SyncConflict): Ledger {
  const isCreation = refused.operation_type === 'create';
  const isReplaced = (operation: OfflineOperation) =>
    operation === refused || (isCreation && operation.resource_id === refused.resource_id);
  const changes = ledger.operations.filter(isReplaced).map(({ payload }) => payload);
  const content = contentOf(conflict.baseData, ...changes);
  // Where the person may make nothing any more, only their own workspace can keep it.
  const isShutOut =
    conflict.conflict_type === 'workspace_access_revoked' ||
    (isCreation && conflict.conflict_type === 'permission_revoked');
  const workspaceId = isShutOut ? null : conflict.workspace_id || conflict.baseData?.workspaceId;
  const localId = newLocalId('note');
  const key = newOperationId();
  const at = now();
  const copy: OfflineOperation = {
    ...refused,
    id: 0,
    workspace_id: isShutOut ? '' : refused.workspace_id,
    resource_id: localId,
    operation_type: 'create',
    request_path: '/api/notes',
    request_method: 'POST',
    payload: {
      ...content,
      title: `${content.title || 'Not'} (yerel kopya)`,
      ...(workspaceId ? { workspaceId } : {}),
      clientOperationId: key,
    },
    base_revision: null,
    base_data_json: null,
    client_operation_id: key,
    depends_on_resource_id: null,
    status: 'pending',
    attempt_count: 0,
    next_retry_at: 0,
    last_error: null,
    created_at: at,
    updated_at: at,
  };
  const operations = ledger.operations.map((operation) =>
    isReplaced(operation) ? { ...operation, status: 'completed' as const, updated_at: at } : operation,
  );
  const serverIds = isCreation
    ? new Map(ledger.serverIds).set(refused.resource_id, localId)
    : ledger.serverIds;
  return { operations: [...operations, copy], serverIds };
}
