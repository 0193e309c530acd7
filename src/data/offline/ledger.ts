import { now } from '@/platform/clock';
import type { SqlConnection, SqlRow } from '@/platform/database';
import { serializeDatabaseRead, serializeDatabaseWrite } from '../database';
import type { Id } from '../records';
import type { OperationSummary } from '../sync-status';
import type { Fields, OfflineOperation } from './operation';
import { QueueRefusal } from './refusal';

/** What one person's device still owes the server, and what it learned from it. Never changed in place. */
export type Ledger = {
  /** Everything but the completed changes, in their order. */
  readonly operations: readonly OfflineOperation[];
  /** The server's ids of records that were made here. */
  readonly serverIds: ReadonlyMap<Id, Id>;
};

type Listener = (summary: OperationSummary) => void;

const EMPTY: Ledger = { operations: [], serverIds: new Map() };
const ledgers = new Map<string, Ledger>();
const loading = new Map<string, Promise<Ledger>>();
const listeners = new Set<Listener>();

export const ledgerOf = (userId: string): Ledger => ledgers.get(userId) ?? EMPTY;

/** Reads a person's ledger once; afterwards `ledgerOf` always has its present state. */
export function openLedger(userId: string): Promise<Ledger> {
  const known = ledgers.get(userId);
  if (known || !userId) return Promise.resolve(known ?? EMPTY);
  const running = loading.get(userId) ?? load(userId).finally(() => loading.delete(userId));
  loading.set(userId, running);
  return running;
}

async function load(userId: string): Promise<Ledger> {
  const rows = await serializeDatabaseRead((database) =>
    database.all(`SELECT * FROM offline_operations WHERE user_id = ? AND status <> 'completed' ORDER BY id`, [
      userId,
    ]),
  );
  const ids = await serializeDatabaseRead((database) =>
    database.all('SELECT local_id, server_id FROM offline_id_mappings WHERE user_id = ?', [userId]),
  );
  const ledger: Ledger = {
    operations: (rows ?? []).map(operationOf),
    serverIds: new Map((ids ?? []).map((row) => [row.local_id, row.server_id])),
  };
  if (rows) ledgers.set(userId, ledger);
  return ledger;
}

export function parseFields(text: string | null): Fields {
  try {
    const value = JSON.parse(text ?? '');
    return typeof value === 'object' && value !== null ? value : {};
  } catch {
    return {};
  }
}

function operationOf({ payload_json, ...columns }: SqlRow): OfflineOperation {
  return { ...columns, payload: parseFields(payload_json) } as OfflineOperation;
}

/**
 * Changes a person's ledger and whatever else `work` writes, in one transaction. `afterwards` runs
 * before anybody else's turn in the database, so that memory and storage never disagree in order.
 */
export async function changeLedger(
  userId: string,
  work: (transaction: SqlConnection, ledger: Ledger) => Promise<Ledger>,
  afterwards?: (ledger: Ledger) => void,
): Promise<void> {
  await openLedger(userId);
  const ledger = await serializeDatabaseWrite(async (database) => {
    const before = ledgerOf(userId);
    const after = await database.exclusive(async (transaction) =>
      store(transaction, userId, before, await work(transaction, before)),
    );
    ledgers.set(userId, after);
    afterwards?.(after);
    return after;
  });
  if (!ledger) throw new QueueRefusal('Offline işlemler web üzerinde desteklenmiyor.');
  const summary = summaryOf(ledger);
  for (const listener of [...listeners]) listener(summary);
}

async function store(
  transaction: SqlConnection,
  userId: string,
  before: Ledger,
  after: Ledger,
): Promise<Ledger> {
  const known = new Set(before.operations);
  const operations: OfflineOperation[] = [];
  for (const operation of after.operations) {
    const stored = known.has(operation)
      ? operation
      : await storeOperation(transaction, operation, before.operations);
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
  known: readonly OfflineOperation[],
): Promise<OfflineOperation> {
  const before = operation.id ? known.find(({ id }) => id === operation.id) : undefined;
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

export function summaryOf({ operations }: Ledger): OperationSummary {
  const summary: OperationSummary = { pending: 0, syncing: 0, failed: 0, conflict: 0 };
  for (const { status } of operations) if (status !== 'completed') summary[status] += 1;
  return summary;
}

/** Calls the listener with the new counts after every change; the answer ends it. */
export function subscribeOperationQueue(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** The server's id of a record that was made here; any other id, and one not known yet, as it is. */
export function serverIdOf(id: Id): Id {
  for (const { serverIds } of ledgers.values()) {
    const known = serverIds.get(id);
    if (known) return serverIdOf(known);
  }
  return id;
}

/** The id that a record had first: its local one if it was made here. */
export function originalIdOf(id: Id): Id {
  for (const { serverIds } of ledgers.values()) {
    for (const [localId, serverId] of serverIds) if (serverId === id) return originalIdOf(localId);
  }
  return id;
}
