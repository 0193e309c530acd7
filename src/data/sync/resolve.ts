import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { applyDecisions } from '../app-data';
import { isOffline } from '../connection/connectivity';
import { noConnection } from '../connection/exchange';
import { serializeDatabaseWrite } from '../database';
import { inTurn } from '../http';
import { createListeners } from '../listeners';
import {
  announceChange,
  type ConflictResolution,
  changeLedger,
  type Fields,
  hasWaitingChanges,
  isLocalId,
  type Ledger,
  ledgerOf,
  type OfflineOperation,
  originalIdOf,
  type RecordChange,
  readStoredRecord,
  type SavedItem,
  serverIdOf,
  settleConflict,
  settleLedger,
  writeStoredRecord,
} from '../offline';
import type { Id } from '../records';
import { currentSession, ensureFreshToken } from '../session';
import { canBeCopied, isShut, withCopy } from './copy-record';
import { runSyncEngine } from './engine';
import { conflictOf, listConflicts, type SyncConflict } from './list-conflicts';
import { isServersOwn, joinedItems, mergeItems } from './merge-items';
import { hasNewer, mergedBody, sentAgain } from './sent-again';
import { fetchServerSnapshot, revisionOf } from './server-copy';

const GONE = 'Çakışma bulunamadı veya daha önce çözüldü.';

type Listener = (recordId: Id) => void;
const listeners = createListeners<Listener>();

/**
 * Emits the id of a record when the user has chosen one of its versions, so that an open editor reloads it.
 * Returns a function that unsubscribes.
 */
export const subscribeChoices = listeners.add;

/** Carries out what the person decided about a refused change. */
export async function resolveConflict(
  userId: string,
  conflictId: string,
  resolution: ConflictResolution,
): Promise<void> {
  const chosen = (await listConflicts(userId)).find(({ conflict_id }) => conflict_id === conflictId);
  if (!chosen) throw new Error(GONE);
  // Wait for earlier changes of the same record.
  await inTurn([originalIdOf(chosen.resource_id)], async () => {
    const joinsItems = resolution !== 'copy' && resolution !== 'merge' && joinedItems(chosen, resolution);
    if (resolution === 'local' || resolution === 'merge' || joinsItems) await sendWaitingFirst(chosen);
    if (resolution === 'merge') await takeServerCopy(chosen, (copy) => copy);
    // Only the items are updated. The rest stays as the user saw it, with its revision: if others have
    // changed the name since, the server reports another conflict.
    else if (joinsItems) await takeServerCopy(chosen, ({ items }) => ({ ...chosen.serverData, items }));
    await decide(userId, chosen, resolution);
  });
  applyDecisions(userId);
  listeners.emit(chosen.resource_id);
}

/**
 * Sends the record's pending changes before the refused one. They stand behind the refused one in the queue,
 * so they would otherwise be sent after it and overwrite it.
 */
async function sendWaitingFirst({ user_id, resource_id }: SyncConflict): Promise<void> {
  const isBehind = () => hasWaitingChanges(ledgerOf(user_id), [serverIdOf(resource_id)]);
  if (!isBehind()) return;
  if (isOffline()) throw noConnection();
  await runSyncEngine();
  if (isBehind()) throw noConnection();
}

/**
 * Updates the server's version in the conflict before a merge. A merge with the older one could delete items
 * that this device has added since: the server refuses an old revision only if others have changed the list.
 */
async function takeServerCopy(
  { user_id, conflict_id, operation_id }: SyncConflict,
  taken: (copy: Fields) => Fields,
): Promise<void> {
  const refused = ledgerOf(user_id).operations.find(({ id }) => id === operation_id);
  const token = await ensureFreshToken(currentSession().signIn);
  const present = refused && token ? await fetchServerSnapshot(refused, token) : null;
  if (!present) return;
  const copy = taken(present);
  await serializeDatabaseWrite((database) =>
    database.run(
      'UPDATE sync_conflicts SET server_data_json = ?, server_revision = ? WHERE conflict_id = ?',
      [JSON.stringify(copy), String(revisionOf(copy)), conflict_id],
    ),
  );
}

async function decide(
  userId: string,
  { conflict_id, serverData: seen }: SyncConflict,
  resolution: ConflictResolution,
): Promise<void> {
  let shown: RecordChange | null = null;
  await changeLedger(
    userId,
    async (transaction, ledger) => {
      const row = await transaction.first(
        `SELECT * FROM sync_conflicts WHERE conflict_id = ? AND user_id = ? AND resolution_status = 'unresolved'`,
        [conflict_id, userId],
      );
      const refused = ledger.operations.find(({ id }) => id === row?.operation_id);
      if (!row || !refused) throw new Error(GONE);
      const conflict = conflictOf(row, ledger);
      const after = carryOut(ledger, refused, conflict, resolution, seen);
      await settleConflict(transaction, refused, resolution);
      // With 'copy', the refused version becomes a note of its own, and this one shows the server's again.
      const isServers = resolution === 'server' || resolution === 'copy';
      shown = isServers ? await serverVersion(transaction, refused, conflict) : null;
      if (shown) await writeStoredRecord(transaction, userId, refused.resource_type, shown.fields);
      return settleLedger(transaction, after);
    },
    () => {
      if (shown) announceChange(userId, shown);
    },
  );
}

function carryOut(
  ledger: Ledger,
  refused: OfflineOperation,
  conflict: SyncConflict,
  resolution: ConflictResolution,
  seen: Fields | null,
): Ledger {
  const replace = (changed: OfflineOperation): Ledger => ({
    ...ledger,
    operations: ledger.operations.map((operation) => (operation === refused ? changed : operation)),
  });
  switch (resolution) {
    case 'server': {
      const items = joinedItems(conflict, 'server');
      const isOver = !items || isServersOwn(items, conflict.serverData);
      if (isOver || !hasNewer(refused, conflict.server_revision)) {
        return replace({ ...refused, status: 'completed', updated_at: now() });
      }
      const { id, clientOperationId } = refused.payload;
      return replace(sentAgain(refused, conflict, { id, clientOperationId, items }));
    }
    case 'local':
      return replace(keptVersion(refused, conflict, seen));
    case 'merge':
      if (!conflict.safeMerge) {
        throw new Error('Bu çakışma güvenli biçimde otomatik birleştirilemez.');
      }
      return replace(sentAgain(refused, conflict, mergedBody(refused.payload, conflict.safeMerge)));
    case 'copy':
      if (!canBeCopied(conflict)) {
        throw new Error('Yerel kopya yalnızca not çakışmalarında desteklenir.');
      }
      return withCopy(ledger, refused, conflict);
  }
}

/**
 * The refused change of a user who keeps their own version. They have chosen it over `seen`, not over what was
 * written since: if that contradicts their version, the change is sent on the oldest revision, so that the
 * server refuses it and the user is asked again.
 */
function keptVersion(
  refused: OfflineOperation,
  conflict: SyncConflict,
  seen: Fields | null,
): OfflineOperation {
  const fields = freedOfPlace(refused, conflict);
  const items = joinedItems({ ...conflict, serverData: seen }, 'local');
  if (!items) return sentAgain(refused, conflict, fields);
  const [before, present] = [seen, conflict.serverData].map((copy) => copy?.items as SavedItem[]);
  const merged = mergeItems(before!, items, present!);
  return merged
    ? sentAgain(refused, conflict, { ...fields, items: merged })
    : sentAgain(refused, { server_revision: '0', serverData: seen }, { ...fields, items });
}

const LOST_PLACE = ['linked_resource_limit', 'deleted_on_server', 'dependency_conflict'];

/**
 * The body of a refused creation. It would be refused again if its place is full, deleted or shut: a checklist
 * is then created outside of its project or task, a subtask at the top level, and what can't stay in its
 * workspace in the personal one.
 */
function freedOfPlace(refused: OfflineOperation, conflict: SyncConflict): Fields {
  const { conflict_type, workspace_id } = conflict;
  const { resource_type, operation_type, payload } = refused;
  if (operation_type !== 'create') return payload;
  const hasLostPlace = isShut(conflict) || LOST_PLACE.includes(conflict_type);
  if (hasLostPlace && (resource_type === 'project' || resource_type === 'checklist')) {
    const { projectId, taskId, workspaceId = workspace_id, ...fields } = payload;
    const wasInside = projectId || taskId;
    return wasInside && !isShut(conflict) ? { workspaceId, ...fields } : fields;
  }
  const { parentId, ...fields } = payload;
  const hasLostParent = conflict_type === 'validation_conflict' || isLocalId(parentId);
  return resource_type === 'task' && hasLostParent ? fields : payload;
}

/** A change that shows the server's version again; null if that isn't known, or a newer copy is stored. */
async function serverVersion(
  transaction: SqlConnection,
  { user_id, resource_type, resource_id }: OfflineOperation,
  { serverData }: SyncConflict,
): Promise<RecordChange | null> {
  if (!serverData || resource_type === 'checklist-progress') return null;
  const stored = await readStoredRecord(transaction, user_id, resource_type, resource_id);
  if (Number(stored?.__v) > Number(serverData.__v)) return null;
  const fields = { ...serverData, syncStatus: undefined };
  return { resourceType: resource_type, resourceId: resource_id, operationType: 'update', fields };
}
