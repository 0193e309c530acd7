import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { adoptDecisions } from '../app-data';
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
  type LaidChange,
  type Ledger,
  ledgerOf,
  type OfflineOperation,
  originalIdOf,
  readStoredRecord,
  serverIdOf,
  settleConflict,
  settleLedger,
  writeStoredRecord,
} from '../offline';
import type { Id } from '../records';
import { currentSession, ensureFreshToken } from '../session';
import { withCopyOfNote } from './copy-note';
import { runSyncEngine } from './engine';
import { conflictOf, listConflicts, type SyncConflict } from './list-conflicts';
import { fetchServerSnapshot, revisionOf } from './server-copy';

const GONE = 'Çakışma bulunamadı veya daha önce çözüldü.';

type Listener = (recordId: Id) => void;
const listeners = createListeners<Listener>();

/**
 * Tells which record the person has chosen a version of. An editor that has it open loads it afresh.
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
  // A change of the same record that is on its way settles first.
  await inTurn([originalIdOf(chosen.resource_id)], async () => {
    if (resolution === 'local' || resolution === 'merge') await sendWaitingFirst(chosen);
    if (resolution === 'merge') await takeServerCopy(chosen);
    await decide(userId, conflictId, resolution);
  });
  adoptDecisions(userId);
  listeners.tell(chosen.resource_id);
}

/** Sent again in its old place, the refused change would be undone by what the person did after it. */
async function sendWaitingFirst({ user_id, resource_id }: SyncConflict): Promise<void> {
  const isBehind = () => hasWaitingChanges(ledgerOf(user_id), [serverIdOf(resource_id)]);
  if (!isBehind()) return;
  if (isOffline()) throw noConnection();
  await runSyncEngine();
  if (isBehind()) throw noConnection();
}

/** The versions are joined as they are now, not as they were when the change was refused. */
async function takeServerCopy({ user_id, conflict_id, operation_id }: SyncConflict): Promise<void> {
  const refused = ledgerOf(user_id).operations.find(({ id }) => id === operation_id);
  const token = await ensureFreshToken(currentSession().signIn);
  const copy = refused && token ? await fetchServerSnapshot(refused, token) : null;
  if (!copy) return;
  await serializeDatabaseWrite((database) =>
    database.run(
      'UPDATE sync_conflicts SET server_data_json = ?, server_revision = ? WHERE conflict_id = ?',
      [JSON.stringify(copy), String(revisionOf(copy)), conflict_id],
    ),
  );
}

async function decide(userId: string, conflictId: string, resolution: ConflictResolution): Promise<void> {
  let shown: LaidChange | null = null;
  await changeLedger(
    userId,
    async (transaction, ledger) => {
      const row = await transaction.first(
        `SELECT * FROM sync_conflicts WHERE conflict_id = ? AND user_id = ? AND resolution_status = 'unresolved'`,
        [conflictId, userId],
      );
      const refused = ledger.operations.find(({ id }) => id === row?.operation_id);
      if (!row || !refused) throw new Error(GONE);
      const conflict = conflictOf(row, ledger);
      const after = carryOut(ledger, refused, conflict, resolution);
      await settleConflict(transaction, refused, resolution);
      shown = resolution === 'server' ? await serverVersion(transaction, refused, conflict) : null;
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
): Ledger {
  const replace = (changed: OfflineOperation): Ledger => ({
    ...ledger,
    operations: ledger.operations.map((operation) => (operation === refused ? changed : operation)),
  });
  switch (resolution) {
    case 'server':
      return replace({ ...refused, status: 'completed', updated_at: now() });
    case 'local':
      return replace(sentAgain(refused, conflict, freedOfPlace(refused, conflict)));
    case 'merge':
      if (!conflict.safeMerge) {
        throw new Error('Bu çakışma güvenli biçimde otomatik birleştirilemez.');
      }
      return replace(sentAgain(refused, conflict, mergedBody(refused.payload, conflict.safeMerge)));
    case 'copy':
      if (refused.resource_type !== 'note') {
        throw new Error('Yerel kopya yalnızca not çakışmalarında desteklenir.');
      }
      return withCopyOfNote(ledger, refused, conflict);
  }
}

/** A new checklist whose place is taken can only stand by itself: at the same place it is refused forever. */
function freedOfPlace(refused: OfflineOperation, { conflict_type, workspace_id }: SyncConflict): Fields {
  const { resource_type, operation_type, payload } = refused;
  const isNewList = resource_type === 'checklist' && operation_type === 'create';
  if (!isNewList || conflict_type !== 'linked_resource_limit') return payload;
  const { projectId, taskId, ...fields } = payload;
  return { workspaceId: workspace_id, ...fields };
}

/** A save may repeat what it didn't change: there, what others have written since must stay. */
const mergedBody = ({ id, ...fields }: Fields, merge: Fields): Fields => ({
  id,
  ...Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, name in merge ? merge[name] : value]),
  ),
});

/** The change keeps its place and its key: a refusal is not remembered, so it is handled afresh. */
function sentAgain(refused: OfflineOperation, conflict: SyncConflict, fields: Fields): OfflineOperation {
  const { server_revision, serverData } = conflict;
  const revision = server_revision === null ? {} : { baseRevision: Number(server_revision) };
  return {
    ...refused,
    payload: { ...fields, ...revision },
    base_revision: server_revision ?? refused.base_revision,
    base_data_json: serverData ? JSON.stringify(serverData) : refused.base_data_json,
    status: 'pending',
    // A send that was held up on its way may have come through since: this key can take in nothing more.
    attempt_count: 1,
    next_retry_at: 0,
    last_error: null,
    updated_at: now(),
  };
}

/** Shows the record as the refusal has told it, unless a newer copy has come since. */
async function serverVersion(
  transaction: SqlConnection,
  { user_id, resource_type, resource_id }: OfflineOperation,
  { serverData }: SyncConflict,
): Promise<LaidChange | null> {
  if (!serverData || resource_type === 'checklist-progress') return null;
  const stored = await readStoredRecord(transaction, user_id, resource_type, resource_id);
  if (Number(stored?.__v) > Number(serverData.__v)) return null;
  const fields = { ...serverData, syncStatus: undefined };
  return { resourceType: resource_type, resourceId: resource_id, operationType: 'update', fields };
}
