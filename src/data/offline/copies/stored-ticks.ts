import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { tickedItem } from '../ledger/classify';
import type { OfflineOperation } from '../ledger/operation';

/** Stores a tick made here as the progress of its item. */
export async function writeTick(
  connection: SqlConnection,
  { user_id, workspace_id, resource_id, request_path, payload }: OfflineOperation,
): Promise<void> {
  const at = now();
  await connection.run(
    `INSERT OR REPLACE INTO checklist_progress (user_id, workspace_id, checklist_id, item_id, completion_mode,
       revision, done, completed_at, fetched_at, item_revision)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    [
      user_id,
      workspace_id,
      resource_id,
      tickedItem(request_path),
      String(payload.completionMode || 'individual'),
      Number(payload.revision) || 1,
      payload.done ? 1 : 0,
      payload.done ? new Date(at).toISOString() : null,
      at,
      Number(payload.itemRevision) || 0,
    ],
  );
}
