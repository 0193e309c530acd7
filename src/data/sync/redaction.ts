import { now } from '@/platform/clock';
import { forgetChanges, idOf, serializeDatabaseWrite } from '../database';
import { type Fields, type OfflineOperation, parseFields, removeResource } from '../offline';

type Revoked = Pick<OfflineOperation, 'resource_type' | 'resource_id' | 'workspace_id'>;

/**
 * Deletes the row of a record that the user may no longer see, and removes the record from the snapshots.
 * `wholeWorkspace` also removes all other records of its workspace from them. The snapshots count as
 * incomplete until they are written again.
 */
export async function redactRevokedResource(
  userId: string,
  operation: Revoked,
  wholeWorkspace = false,
): Promise<void> {
  const workspaceId = wholeWorkspace ? operation.workspace_id : '';
  await serializeDatabaseWrite((database) =>
    database.exclusive(async (transaction) => {
      const type = operation.resource_type === 'checklist-progress' ? 'checklist' : operation.resource_type;
      await removeResource(transaction, userId, type, operation.resource_id);
      await forgetChanges(transaction, userId);
      const rows = await transaction.all(
        'SELECT scope_key, payload_json FROM cache_snapshots WHERE user_id = ?',
        [userId],
      );
      for (const { scope_key, payload_json } of rows) {
        const rest = without(parseFields(payload_json), operation.resource_id, workspaceId);
        await transaction.run(
          `UPDATE cache_snapshots SET payload_json = ?, completed = 0, fetched_at = ?
           WHERE user_id = ? AND scope_key = ?`,
          [JSON.stringify(rest), now(), userId, scope_key],
        );
      }
    }),
  );
}

function without(value: unknown, resourceId: string, workspaceId: string): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) {
    const isRevoked = (entry: unknown) =>
      typeof entry === 'object' &&
      entry !== null &&
      (idOf(entry) === resourceId ||
        (workspaceId !== '' && idOf((entry as Fields).workspaceId) === workspaceId));
    return value.filter((entry) => !isRevoked(entry)).map((entry) => without(entry, resourceId, workspaceId));
  }
  const entries = Object.entries(value).filter(([name]) => name !== resourceId);
  return Object.fromEntries(entries.map(([name, entry]) => [name, without(entry, resourceId, workspaceId)]));
}
