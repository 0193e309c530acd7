import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { newConflictId } from './local-ids';
import type { OfflineOperation } from './operation';

export type ConflictType =
  | 'field_conflict'
  | 'linked_resource_limit'
  | 'workspace_access_revoked'
  | 'permission_revoked'
  | 'dependency_conflict'
  | 'deleted_on_server'
  | 'completion_mode_changed'
  | 'checklist_progress_conflict'
  | 'validation_conflict'
  | 'revision_conflict';

export type ConflictResolution = 'server' | 'local' | 'merge' | 'copy';

export type Refusal = {
  type: ConflictType;
  serverRevision?: unknown;
  serverData?: unknown;
  fieldConflicts?: string[];
  safeMerge?: unknown;
};

const json = (value: unknown): string | null => (value == null ? null : JSON.stringify(value));

/** Records why a change was refused. One change has at most one undecided conflict. */
export async function insertConflict(
  transaction: SqlConnection,
  operation: OfflineOperation,
  refusal: Refusal,
): Promise<void> {
  await transaction.run(
    `INSERT INTO sync_conflicts (conflict_id, operation_id, user_id, workspace_id, resource_type, resource_id,
       conflict_type, base_revision, server_revision, base_data_json, local_data_json, server_data_json,
       field_conflicts_json, safe_merge_json, created_at)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
     ON CONFLICT DO NOTHING`,
    [
      newConflictId(),
      operation.id,
      operation.user_id,
      operation.workspace_id,
      operation.resource_type,
      operation.resource_id,
      refusal.type,
      operation.base_revision,
      refusal.serverRevision == null ? null : String(refusal.serverRevision),
      operation.base_data_json,
      JSON.stringify(operation.payload),
      json(refusal.serverData),
      JSON.stringify(refusal.fieldConflicts ?? []),
      json(refusal.safeMerge),
      now(),
    ],
  );
}

export async function settleConflict(
  transaction: SqlConnection,
  operation: OfflineOperation,
  resolution: ConflictResolution,
): Promise<void> {
  await transaction.run(
    `UPDATE sync_conflicts SET resolution_status = ?, resolved_at = ?, local_data_json = ?
     WHERE user_id = ? AND operation_id = ? AND resolution_status = 'unresolved'`,
    [resolution, now(), JSON.stringify(operation.payload), operation.user_id, operation.id],
  );
}

/** When a refused change was last sent again, by choice or after an automatic merge; 0 if it never was. */
export async function lastSettledAt(
  transaction: SqlConnection,
  operation: OfflineOperation,
): Promise<number> {
  const row = await transaction.first(
    'SELECT MAX(resolved_at) AS at FROM sync_conflicts WHERE user_id = ? AND operation_id = ?',
    [operation.user_id, operation.id],
  );
  return Number(row?.at ?? 0);
}
