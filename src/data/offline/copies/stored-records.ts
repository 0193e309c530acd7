import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { idOf, timestampOf } from '../../database';
import type { Id } from '../../records';
import type { Fields, OperationResource } from '../ledger/operation';
import { parseFields } from '../ledger/rows';

/** The stored copy of one record, with the changes made on this device applied. */
export async function readStoredRecord(
  connection: SqlConnection,
  userId: string,
  type: OperationResource,
  id: Id,
): Promise<Fields | null> {
  const row = await connection.first(
    'SELECT payload_json FROM resources WHERE user_id = ? AND resource_type = ? AND resource_id = ?',
    [userId, type === 'checklist-progress' ? 'checklist' : type, id],
  );
  return row ? parseFields(row.payload_json) : null;
}

/** A copy with unsent changes is stored without a time, so that the server's next copy replaces it. */
export async function writeStoredRecord(
  connection: SqlConnection,
  userId: string,
  type: OperationResource,
  record: Fields,
): Promise<void> {
  const isDeleted = Boolean(record.isDeleted);
  await connection.run(
    `INSERT INTO resources (user_id, workspace_id, resource_type, resource_id, project_id, status,
       is_deleted, payload_json, source_updated_at, fetched_at, cache_version)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, 1)
     ON CONFLICT DO UPDATE SET workspace_id = excluded.workspace_id, project_id = excluded.project_id,
       status = excluded.status, is_deleted = excluded.is_deleted, payload_json = excluded.payload_json,
       source_updated_at = excluded.source_updated_at, fetched_at = excluded.fetched_at`,
    [
      userId,
      idOf(record.workspaceId),
      type,
      idOf(record),
      idOf(record.projectId),
      isDeleted ? 'trash' : String(record.status ?? 'active'),
      isDeleted ? 1 : 0,
      JSON.stringify(record),
      record.syncStatus ? 0 : timestampOf(record, 0),
      now(),
    ],
  );
}

export async function removeResource(
  connection: SqlConnection,
  userId: string,
  type: OperationResource,
  id: Id,
): Promise<void> {
  await connection.run('DELETE FROM resources WHERE user_id = ? AND resource_type = ? AND resource_id = ?', [
    userId,
    type,
    id,
  ]);
}
