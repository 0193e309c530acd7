import { now } from '@/platform/clock';
import type { Database, SqlConnection } from '@/platform/storage/database';
import {
  addChange,
  beginChanges,
  type Difference,
  differenceOf,
  type Etags,
  forgetChanges,
  getDatabase,
  idOf,
  newRecordsOf,
  readSnapshot,
  readSnapshotWithChanges,
  renewAge,
  serializeDatabaseRead,
  serializeDatabaseWrite,
  storedScopes,
  storeRecords,
  storeSnapshotRow,
  withDifference,
  writeLatestSnapshot,
} from '../../database';
import { ledgerOf } from '../ledger/ledger';
import { isLocalId } from '../ledger/local-ids';
import { applyChange, type RecordChange, recordOf } from './apply-change';
import { withKnownRecords } from './up-to-date';

/**
 * Stored beside a snapshot: the difference to a newer copy, or changes that the server has accepted. Earlier
 * versions of the app stored a row for each of these.
 */
type Change = { difference: Difference } | { done: RecordChange | readonly RecordChange[] };
type Copy = object;

/** The stored copies that this run has read or written, as they are in the database. */
const known = new Map<string, Copy>();
const keyOf = (userId: string, scopeKey: string) => `${userId}:${scopeKey}`;

export const forgetStoredCopies = (): void => known.clear();

// Timestamps. A copy that differs in nothing else counts as unchanged.
const AGES = ['updatedAt', '_syncedAt', '_validatedAt'] as const;
const agesOf = (copy: Copy) =>
  Object.fromEntries(AGES.map((name) => [name, (copy as Record<string, unknown>)[name]]));

/** If more records have changed, the whole copy is written: faster, and without blocking the screen. */
const MOST_RECORDS = 300;

function withChange(copy: Copy, change: Change, scopeKey: string): Copy {
  if ('difference' in change) return withDifference(copy, change.difference) as Copy;
  return [change.done].flat().reduce((data, done) => {
    const record = recordOf(data, done.resourceType, done.resourceId);
    // A newer copy already contains the change.
    return Number(record?.__v) > Number(done.fields.__v) ? data : applyChange(data, done, scopeKey);
  }, copy);
}

type Read = { copy: Copy; etags: Etags };

async function readCopy(connection: SqlConnection, userId: string, scopeKey: string): Promise<Read | null> {
  const stored = await readSnapshotWithChanges(connection, userId, scopeKey);
  if (!stored) return null;
  const changes = stored.changes as Change[];
  const copy = changes.reduce<Copy>((data, change) => withChange(data, change, scopeKey), stored.data);
  return { copy: { ...copy, ...stored.ages }, etags: stored.etags };
}

/**
 * A scope's stored copy, without the changes in the queue. `present` returns its current state. Call it and
 * read the queue without an `await` in between: a change that leaves the queue meanwhile would be in neither.
 * `etags` returns those that hold for this state.
 */
export async function readStoredCopy<T extends object>(
  userId: string,
  scopeKey: string,
): Promise<{ present: () => T | null; etags: () => Etags }> {
  if (!(await getDatabase())) {
    const stored = await readSnapshot<T>(userId, scopeKey);
    return { present: () => stored?.data ?? null, etags: () => ({}) };
  }
  const key = keyOf(userId, scopeKey);
  const read = await serializeDatabaseRead(async (database) => {
    const stored = await readCopy(database, userId, scopeKey);
    if (stored) known.set(key, stored.copy);
    return stored;
  });
  return {
    present: () => read && ((known.get(key) ?? read.copy) as T),
    etags: () => (read && known.get(key) === read.copy ? read.etags : {}),
  };
}

const isSent = (record: unknown): boolean => !isLocalId(idOf(record));
const onlySent = (list: unknown): unknown =>
  Array.isArray(list) && !list.every(isSent) ? list.filter(isSent) : list;
const onlySentIn = (lists: object) =>
  Object.fromEntries(Object.entries(lists).map(([name, list]) => [name, onlySent(list)]));

/**
 * Leaves out records that the server doesn't know yet: the queue adds them to every copy that is read. If they
 * were stored here too, they would come back after they were sent and deleted.
 */
const withoutLocalRecords = (copy: Copy & { tasksByProject?: object }): Copy => ({
  ...onlySentIn(copy),
  ...(copy.tasksByProject && { tasksByProject: onlySentIn(copy.tasksByProject) }),
});

/**
 * Stores the newest copy of a scope. `latest` is called when the write begins; null writes nothing. `etagsOf`
 * returns the ETags of the answers that a copy is made from.
 */
export async function storeCopy<T extends object>(
  userId: string,
  scopeKey: string,
  latest: () => T | null,
  etagsOf: (copy: T) => Etags,
): Promise<void> {
  if (!(await getDatabase())) return writeLatestSnapshot(userId, scopeKey, latest);
  let copy: T | null = null;
  await serializeDatabaseWrite(async (database) => {
    copy = latest() ?? copy;
    if (!copy) return;
    const newest = withoutLocalRecords(withKnownRecords(copy, ledgerOf(userId)));
    await write(database, userId, scopeKey, newest, etagsOf(copy));
    known.set(keyOf(userId, scopeKey), newest);
  });
}

async function write(
  database: Database,
  userId: string,
  scopeKey: string,
  copy: Copy,
  etags: Etags,
): Promise<void> {
  const before = known.get(keyOf(userId, scopeKey));
  const isWritten =
    before &&
    (await database.exclusive((transaction) =>
      writeChange(transaction, userId, scopeKey, before, copy, etags),
    ));
  if (isWritten) return;
  // The snapshot comes first: the app may be killed at any moment, and the snapshot is all that it needs to
  // open. Until its records are stored too, each write starts again with the whole copy.
  await database.exclusive(async (transaction) => {
    await forgetChanges(transaction, userId, scopeKey);
    await storeSnapshotRow(transaction, userId, scopeKey, copy, now());
  });
  await database.exclusive(async (transaction) => {
    await beginChanges(transaction, userId, scopeKey);
    await renewAge(transaction, userId, scopeKey, agesOf(copy), etags);
    await storeRecords(transaction, userId, scopeKey, copy, now());
  });
}

/** Writes only the differences. Returns false if that isn't possible. */
async function writeChange(
  transaction: SqlConnection,
  userId: string,
  scopeKey: string,
  before: Copy,
  copy: Copy,
  etags: Etags,
): Promise<boolean> {
  const ages = agesOf(copy);
  const difference = differenceOf({ ...before, ...ages }, copy);
  const records = (difference ? newRecordsOf(difference) : {}) as Copy;
  if (countOf(records) > MOST_RECORDS) return false;
  const text = JSON.stringify({ difference });
  if (difference && !(await addChange(transaction, userId, scopeKey, text))) return false;
  if (!(await renewAge(transaction, userId, scopeKey, ages, etags))) return false;
  await storeRecords(transaction, userId, scopeKey, records, now());
  return true;
}

const countOf = (records: unknown): number =>
  Array.isArray(records)
    ? records.length
    : Object.values(records ?? {}).reduce<number>(
        (sum, part) => sum + (typeof part === 'object' ? countOf(part) : 0),
        0,
      );

async function writeWhole(
  transaction: SqlConnection,
  userId: string,
  scopeKey: string,
  copy: Copy,
): Promise<void> {
  await storeSnapshotRow(transaction, userId, scopeKey, copy, now());
  await beginChanges(transaction, userId, scopeKey);
}

/**
 * Adds accepted changes to every stored copy. Queued ones must leave the queue in the same transaction, or
 * they might be in neither. Returns a function that updates `known`: call it after the commit.
 */
export async function keepDone(
  transaction: SqlConnection,
  userId: string,
  done: readonly RecordChange[],
): Promise<() => void> {
  const text = JSON.stringify({ done });
  const scopes = await storedScopes(transaction, userId);
  for (const scopeKey of scopes) {
    if (await addChange(transaction, userId, scopeKey, text)) continue;
    const stored = await readCopy(transaction, userId, scopeKey);
    const change = JSON.parse(text);
    if (stored) await writeWhole(transaction, userId, scopeKey, withChange(stored.copy, change, scopeKey));
    else await forgetChanges(transaction, userId, scopeKey);
  }
  return () => {
    for (const scopeKey of scopes) {
      const key = keyOf(userId, scopeKey);
      const copy = known.get(key);
      if (copy) known.set(key, withChange(copy, JSON.parse(text), scopeKey));
    }
  };
}

/** Changes all stored copies of a person. Those in memory must be dropped before the next write. */
export async function changeStoredCopies(
  transaction: SqlConnection,
  userId: string,
  change: (copy: Copy) => Copy,
): Promise<void> {
  for (const scopeKey of await storedScopes(transaction, userId)) {
    const stored = await readCopy(transaction, userId, scopeKey);
    if (stored) await writeWhole(transaction, userId, scopeKey, change(stored.copy));
  }
}
