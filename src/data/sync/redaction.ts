import { idOf, serializeDatabaseWrite } from '../database';
import { changeStoredCopies, type Fields, type OfflineOperation, removeResource } from '../offline';

type Revoked = Pick<OfflineOperation, 'resource_type' | 'resource_id' | 'workspace_id'>;

/**
 * Deletes a record that the user may no longer see from all stored copies, with `wholeWorkspace` also all
 * other records of its workspace. `afterwards` runs before the next write. It must drop the copies in memory,
 * or that write would bring the record back.
 */
export async function redactRevokedResource(
  userId: string,
  operation: Revoked,
  wholeWorkspace: boolean,
  afterwards: () => void,
): Promise<void> {
  const workspaceId = wholeWorkspace ? operation.workspace_id : '';
  const type = operation.resource_type === 'checklist-progress' ? 'checklist' : operation.resource_type;
  await serializeDatabaseWrite(async (database) => {
    await database.exclusive(async (transaction) => {
      await removeResource(transaction, userId, type, operation.resource_id);
      await changeStoredCopies(transaction, userId, (copy) =>
        without(copy, operation.resource_id, workspaceId),
      );
      // These copies tell about workspaces, and are quickly read again.
      await transaction.run(
        "DELETE FROM cache_snapshots WHERE user_id = ? AND scope_key LIKE 'workspace-settings:%'",
        [userId],
      );
    });
    afterwards();
  });
}

function without<T>(value: T, resourceId: string, workspaceId: string): T;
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
