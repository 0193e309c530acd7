import { now } from '@/platform/clock';
import type { SqlConnection, SqlRow } from '@/platform/storage/database';
import { serializeDatabaseRead, serializeDatabaseWrite } from '../../database';
import type { Id } from '../../records';
import type { Ledger } from './ledger';
import { asOwn, type Fields, isWaiting, type OfflineOperation } from './operation';

/** Named one by one: with "all but the completed ones", each start would read through thousands of those. */
const UNFINISHED = "'pending', 'syncing', 'conflict', 'failed'";

/** Reads a user's stored ledger; null without a database. */
export async function readLedger(userId: string): Promise<Ledger | null> {
  const rows = await serializeDatabaseRead((database) =>
    database.all(
      `SELECT * FROM offline_operations WHERE user_id = ? AND status IN (${UNFINISHED}) ORDER BY id`,
      [userId],
    ),
  );
  const ids = await serializeDatabaseRead((database) =>
    database.all('SELECT local_id, server_id FROM offline_id_mappings WHERE user_id = ?', [userId]),
  );
  if (!rows || !ids) return null;
  return {
    operations: rows.map(operationOf),
    serverIds: new Map(ids.map((row) => [row.local_id, row.server_id])),
  };
}

/** Whether the change with this key has ever joined the queue, perhaps as a part of another one. */
export const wasQueued = async (userId: string, key: string): Promise<boolean> =>
  !!(await serializeDatabaseRead((database) =>
    database.first(
      `SELECT id FROM offline_operations WHERE user_id = ? AND client_operation_id = ?
       UNION ALL
       SELECT id FROM offline_operations WHERE user_id = ? AND status IN (${UNFINISHED}, 'completed')
         AND next_retry_at > ${EMPTY} AND instr(payload_json, ?) > 0
       LIMIT 1`,
      [userId, key, userId, key],
    ),
  ));

/** Stands in `next_retry_at` of a finished change without its texts: an index leads past it. */
const EMPTY = -1;
/** So few that nobody has to wait for them. */
const EMPTIED_AT_ONCE = 200;

/**
 * Takes the texts out of finished changes, some at a time. Call it once the changes that earlier runs have left are
 * queued: only `wasQueued` still reads these texts.
 */
export async function emptyFinished(userId: string): Promise<void> {
  const emptied = await serializeDatabaseWrite((database) =>
    database.run(
      `UPDATE offline_operations SET payload_json = '{}', base_data_json = NULL, next_retry_at = ${EMPTY}
       WHERE id IN (SELECT id FROM offline_operations
         WHERE user_id = ? AND status = 'completed' AND next_retry_at > ${EMPTY} LIMIT ${EMPTIED_AT_ONCE})`,
      [userId],
    ),
  );
  if (emptied?.changes === EMPTIED_AT_ONCE) await emptyFinished(userId);
}

/**
 * Stores which record was created without the queue. If the app ends before it has forgotten the kept creation, the
 * next start would show the record twice.
 */
export async function noteCreated(
  transaction: SqlConnection,
  userId: string,
  localId: Id,
  serverId: Id,
): Promise<void> {
  await transaction.run(
    `INSERT OR REPLACE INTO offline_operations (user_id, resource_type, resource_id, operation_type, request_path,
       request_method, payload_json, client_operation_id, status, created_at, updated_at)
     VALUES (?, '', ?, 'create', '', '', '{}', ?, 'completed', ?, ?)`,
    [userId, serverId, localId, now(), now()],
  );
}

/** The id of a record that an earlier run has created without the queue. */
export const createdId = async (userId: string, localId: Id): Promise<Id | undefined> => {
  const row = await serializeDatabaseRead((database) =>
    database.first(
      'SELECT resource_id FROM offline_operations WHERE user_id = ? AND client_operation_id = ?',
      [userId, localId],
    ),
  );
  return row?.resource_id;
};

export function parseFields(text: string | null): Fields {
  try {
    const value = JSON.parse(text ?? '');
    return typeof value === 'object' && value !== null ? value : {};
  } catch {
    return {};
  }
}

function operationOf({ payload_json, ...columns }: SqlRow): OfflineOperation {
  // An earlier version marked what the person had chosen in a conflict.
  const { isChosen, ...payload } = parseFields(payload_json);
  const operation = { ...columns, payload } as OfflineOperation;
  // With revision 0, the server still has to compare it with what was written in this window.
  return isChosen && isWaiting(operation) && Number(operation.base_revision) > 0
    ? asOwn(operation)
    : operation;
}

/** Writes what has changed. Returns the ledger without completed changes: they stay only in the table. */
export async function writeLedger(
  transaction: SqlConnection,
  userId: string,
  before: Ledger,
  after: Ledger,
): Promise<Ledger> {
  const operations: OfflineOperation[] = [];
  for (let place = 0; place < after.operations.length; place += 1) {
    const operation = after.operations[place]!;
    // A changed operation keeps its place; new ones come last.
    const known = before.operations[place];
    const stored = operation === known ? operation : await storeOperation(transaction, operation, known);
    if (stored.status !== 'completed') operations.push(stored);
  }
  const ids = after.serverIds === before.serverIds ? [] : after.serverIds;
  for (const [localId, serverId] of ids) {
    if (before.serverIds.get(localId) === serverId) continue;
    await transaction.run(
      `INSERT OR REPLACE INTO offline_id_mappings (user_id, local_id, server_id, resource_type, created_at)
       VALUES (?, ?, ?, ?, ?)`,
      [userId, localId, serverId, localId.split(':')[1] ?? '', now()],
    );
  }
  return { operations, serverIds: after.serverIds };
}

const COLUMNS = [
  'user_id',
  'workspace_id',
  'resource_type',
  'resource_id',
  'operation_type',
  'request_path',
  'request_method',
  'base_revision',
  'client_operation_id',
  'depends_on_resource_id',
  'status',
  'attempt_count',
  'next_retry_at',
  'last_error',
  'created_at',
  'updated_at',
  'base_data_json',
] as const;

async function storeOperation(
  transaction: SqlConnection,
  operation: OfflineOperation,
  before: OfflineOperation | undefined,
): Promise<OfflineOperation> {
  const columns: string[] = COLUMNS.filter((column) => operation[column] !== before?.[column]);
  const values = columns.map((column) => operation[column as (typeof COLUMNS)[number]]);
  if (operation.payload !== before?.payload) {
    columns.push('payload_json');
    values.push(JSON.stringify(operation.payload));
  }
  if (columns.length === 0) return operation;
  if (operation.id) {
    const changes = columns.map((column) => `${column} = ?`).join(', ');
    await transaction.run(`UPDATE offline_operations SET ${changes} WHERE id = ?`, [...values, operation.id]);
    return operation;
  }
  const marks = columns.map(() => '?').join(', ');
  const row = await transaction.first(
    `INSERT INTO offline_operations (${columns.join(', ')}) VALUES (${marks}) RETURNING id`,
    values,
  );
  return { ...operation, id: Number(row?.id) };
}
