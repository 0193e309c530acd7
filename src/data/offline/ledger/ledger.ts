import { after } from '@/platform/clock';
import type { Database, SqlConnection } from '@/platform/storage/database';
import { serializeDatabaseWrite } from '../../database';
import { createListeners } from '../../listeners';
import { madeOnce } from '../../made-once';
import type { Id } from '../../records';
import type { OfflineOperation } from './operation';
import { QueueRefusal } from './refusal';
import { emptyFinished, readLedger, writeLedger } from './rows';

/** One user's queue on this device, with the server ids of records made offline. Never changed in place. */
export type Ledger = {
  /** Everything but the completed changes, in their order. */
  readonly operations: readonly OfflineOperation[];
  /** Server ids by local id. */
  readonly serverIds: ReadonlyMap<Id, Id>;
};

/** How many of a person's queued changes are in each unfinished state. */
export type OperationSummary = { pending: number; syncing: number; failed: number; conflict: number };

/** How long a start may take. */
const AFTER_START_MS = 10_000;

type Listener = (summary: OperationSummary) => void;

const EMPTY: Ledger = { operations: [], serverIds: new Map() };
const ledgers = new Map<string, Ledger>();
const loading = new Map<string, Promise<Ledger>>();
const listeners = createListeners<Listener>();

export const ledgerOf = (userId: string): Ledger => ledgers.get(userId) ?? EMPTY;

/** False in a browser's second window, which has no database. */
export const isLedgerOpen = (userId: string): boolean => ledgers.has(userId);

let queueCutOff = async (_userId: string): Promise<void> => {};

/** Names what adds the changes that the end of an earlier run has cut off. */
export function connectCutOff(queue: typeof queueCutOff): void {
  queueCutOff = queue;
}

/** Reads a person's ledger once; afterwards `ledgerOf` always has its present state. */
export function openLedger(userId: string): Promise<Ledger> {
  const known = ledgers.get(userId);
  // It isn't complete while changes of an earlier run are being added.
  if (!loading.has(userId) && (known || !userId)) return Promise.resolve(known ?? EMPTY);
  const running = loading.get(userId) ?? load(userId);
  loading.set(userId, running);
  return running;
}

async function load(userId: string): Promise<Ledger> {
  try {
    const ledger = await readLedger(userId);
    if (!ledger) return EMPTY;
    ledgers.set(userId, ledger);
    // What can't be read now waits for the next start.
    await queueCutOff(userId).catch((error) =>
      console.error('Changes of an earlier run were not read:', error),
    );
    // What can't be emptied now is emptied after the next start.
    after(AFTER_START_MS, () => void emptyFinished(userId).catch(() => {}));
    return ledgerOf(userId);
  } finally {
    loading.delete(userId);
  }
}

/**
 * Changes a user's ledger and whatever else `work` writes, in one transaction. `afterwards` runs before the
 * next write to the database, so that memory gets all changes in the same order as storage.
 */
export const changeLedger = (
  userId: string,
  work: (transaction: SqlConnection, ledger: Ledger) => Promise<Ledger>,
  afterwards?: () => void,
): Promise<void> =>
  replaceLedger(
    userId,
    (database, before) =>
      database.exclusive(async (transaction) =>
        writeLedger(transaction, userId, before, await work(transaction, before)),
      ),
    afterwards,
  );

/** Changes one operation. A single statement does that, so it needs no transaction. */
export const changeOperation = (
  userId: string,
  id: number,
  changes: Partial<OfflineOperation>,
): Promise<void> =>
  replaceLedger(userId, (database, before) => {
    const operations = before.operations.map((operation) =>
      operation.id === id ? { ...operation, ...changes } : operation,
    );
    return writeLedger(database, userId, before, { ...before, operations });
  });

async function replaceLedger(
  userId: string,
  write: (database: Database, before: Ledger) => Promise<Ledger>,
  afterwards?: () => void,
): Promise<void> {
  if (!ledgers.has(userId)) await openLedger(userId);
  const ledger = await serializeDatabaseWrite(async (database) => {
    const after = await write(database, ledgerOf(userId));
    ledgers.set(userId, after);
    try {
      afterwards?.();
    } catch (error) {
      // The change is stored. If this threw, the user would make it a second time.
      console.error('A change could not be shown:', error);
    }
    return after;
  });
  if (!ledger) throw new QueueRefusal('Offline işlemler web üzerinde desteklenmiyor.');
  listeners.emit(summaryOf(ledger));
}

export function summaryOf({ operations }: Ledger): OperationSummary {
  const summary: OperationSummary = { pending: 0, syncing: 0, failed: 0, conflict: 0 };
  for (const { status } of operations) if (status !== 'completed') summary[status] += 1;
  return summary;
}

/** Calls the listener with the new counts after every change. Returns a function that unsubscribes. */
export const subscribeOperationQueue = listeners.add;

/** The server's id for a local one. An id without a replacement is returned as it is. */
export function serverIdOf(id: Id): Id {
  for (const { serverIds } of ledgers.values()) {
    const known = serverIds.get(id);
    if (known) return serverIdOf(known);
  }
  return id;
}

/** Local ids by server id. If there are several, the first one counts. A ledger may hold thousands. */
const localIds = madeOnce(
  (serverIds: Ledger['serverIds']): ReadonlyMap<Id, Id> =>
    new Map([...serverIds].reverse().map(([localId, serverId]) => [serverId, localId])),
);

/** The id that a record had first: its local one if it was made here. */
export function originalIdOf(id: Id): Id {
  for (const { serverIds } of ledgers.values()) {
    const known = localIds(serverIds).get(id);
    if (known) return originalIdOf(known);
  }
  return id;
}
