import { applyDecisions } from '../app-data';
import { isOffline } from '../connection/connectivity';
import { noConnection } from '../connection/exchange';
import { serializeDatabaseWrite } from '../database';
import { inTurn } from '../http';
import { createListeners } from '../listeners';
import {
  announceChange,
  applyFields,
  type ConflictResolution,
  changeLedger,
  type Fields,
  hasWaitingChanges,
  ledgerOf,
  type OfflineOperation,
  originalIdOf,
  type RecordChange,
  readStoredRecord,
  recordChangeOf,
  serverIdOf,
  settleConflict,
  tidyLedger,
  writeStoredRecord,
} from '../offline';
import type { Id } from '../records';
import { currentSession, ensureFreshToken } from '../session';
import { leavesRest, withChoice } from './chosen';
import { runSyncEngine } from './engine';
import { conflictOf, listOpenConflicts, type SyncConflict } from './list-conflicts';
import { joinedItems } from './merge-items';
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
  const chosen = (await listOpenConflicts(userId)).find(({ conflict_id }) => conflict_id === conflictId);
  if (!chosen) throw new Error(GONE);
  // Wait for earlier changes of the same record.
  await inTurn([originalIdOf(chosen.resource_id)], async () => {
    const joinsItems = resolution !== 'copy' && resolution !== 'merge' && joinedItems(chosen, resolution);
    const isOver = resolution === 'copy' || (resolution === 'server' && !joinsItems && !leavesRest(chosen));
    if (!isOver) await sendWaitingFirst(chosen);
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
      const stored = await readStoredRecord(transaction, userId, refused.resource_type, refused.resource_id);
      const isOutdated = Number(stored?.__v) > Number(conflict.serverData?.__v);
      const after = withChoice(ledger, refused, conflict, { resolution, seen, isOutdated });
      await settleConflict(transaction, refused, resolution);
      const decided = after.operations.find(({ id }) => id === refused.id);
      shown = decided && !isOutdated ? shownVersion(decided, conflict) : null;
      if (shown) await writeStoredRecord(transaction, userId, refused.resource_type, shown.fields);
      return tidyLedger(transaction, after);
    },
    () => {
      if (shown) announceChange(userId, shown);
    },
  );
}

/**
 * The record as the server has it, with what is sent again: later changes are based on this version, which the
 * user saw. Null if it isn't known.
 */
function shownVersion(decided: OfflineOperation, { serverData }: SyncConflict): RecordChange | null {
  const { resource_type: resourceType, resource_id: resourceId, operation_type, status } = decided;
  if (!serverData || resourceType === 'checklist-progress') return null;
  if (status !== 'completed' && operation_type !== 'update') return null;
  const sent = status === 'completed' ? { syncStatus: undefined } : recordChangeOf(decided).fields;
  return { resourceType, resourceId, operationType: 'update', fields: applyFields(serverData, sent) };
}
