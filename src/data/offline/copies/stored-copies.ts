import { now } from '@/platform/clock';
import type { Database, SqlConnection } from '@/platform/storage/database';
import {
  addChange,
  beginChanges,
  type Difference,
  differenceOf,
  forgetChanges,
  getDatabase,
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
import { applyChange, type RecordChange, recordOf } from './apply-change';

/** One change beside a snapshot: what a screen's copy had become, or what the server has answered. */
type Change = { difference: Difference } | { done: RecordChange };
type Copy = object;

/** The stored copies as they stand in the database, as far as this run has read or written them. */
const known = new Map<string, Copy>();
const keyOf = (userId: string, scopeKey: string) => `${userId}:${scopeKey}`;

export const forgetStoredCopies = (): void => known.clear();

// These change with every look at the server. Alone, they are no change of the copy.
const AGES = ['updatedAt', '_syncedAt', '_validatedAt'] as const;
const agesOf = (copy: Copy) =>
  Object.fromEntries(AGES.map((name) => [name, (copy as Record<string, unknown>)[name]]));

/** More are written faster with the whole copy, which is done in pieces. */
const MOST_RECORDS = 300;

function withChange(copy: Copy, change: Change, scopeKey: string): Copy {
  if ('difference' in change) return withDifference(copy, change.difference) as Copy;
  const { done } = change;
  const record = recordOf(copy, done.resourceType, done.resourceId);
  // What was read since has the change already, and what came after it.
  return Number(record?.__v) > Number(done.fields.__v) ? copy : applyChange(copy, done, scopeKey);
}

async function readCopy(connection: SqlConnection, userId: string, scopeKey: string): Promise<Copy | null> {
  const stored = await readSnapshotWithChanges(connection, userId, scopeKey);
  if (!stored) return null;
  const changes = stored.changes as Change[];
  const copy = changes.reduce<Copy>((data, change) => withChange(data, change, scopeKey), stored.data);
  return { ...copy, ...stored.ages };
}

/**
 * A scope's copy as it is stored, without what waits in the queue. `present` gives it as it is by now: read it
 * together with the queue, or a change that leaves the queue meanwhile would be in neither.
 */
export async function readStoredCopy<T extends object>(
  userId: string,
  scopeKey: string,
): Promise<{ present: () => T | null }> {
  if (!(await getDatabase())) {
    const stored = await readSnapshot<T>(userId, scopeKey);
    return { present: () => stored?.data ?? null };
  }
  const key = keyOf(userId, scopeKey);
  let read: Copy | null = null;
  await serializeDatabaseRead(async (database) => {
    read = await readCopy(database, userId, scopeKey);
    if (read) known.set(key, read);
  });
  return { present: () => read && ((known.get(key) ?? read) as T) };
}

/** Stores the newest copy of a scope. `latest` is asked when the write's turn has come; null writes nothing. */
export async function storeCopy(
  userId: string,
  scopeKey: string,
  latest: () => object | null,
): Promise<void> {
  if (!(await getDatabase())) return writeLatestSnapshot(userId, scopeKey, latest);
  let copy: Copy | null = null;
  await serializeDatabaseWrite(async (database) => {
    copy = latest() ?? copy;
    const newest = copy;
    if (!newest) return;
    await write(database, userId, scopeKey, newest);
    known.set(keyOf(userId, scopeKey), newest);
  });
}

async function write(database: Database, userId: string, scopeKey: string, copy: Copy): Promise<void> {
  const before = known.get(keyOf(userId, scopeKey));
  const isWritten =
    before &&
    (await database.exclusive((transaction) => writeChange(transaction, userId, scopeKey, before, copy)));
  if (isWritten) return;
  // The app may be ended at any moment, and opens with the copy alone. It counts as unfinished, and is written
  // anew, until its records are there too.
  await database.exclusive(async (transaction) => {
    await forgetChanges(transaction, userId, scopeKey);
    await storeSnapshotRow(transaction, userId, scopeKey, copy, now());
  });
  await database.exclusive(async (transaction) => {
    await beginChanges(transaction, userId, scopeKey);
    await storeRecords(transaction, userId, scopeKey, copy, now());
  });
}

/** Writes only what is new. False where that can't be done. */
async function writeChange(
  transaction: SqlConnection,
  userId: string,
  scopeKey: string,
  before: Copy,
  copy: Copy,
): Promise<boolean> {
  const ages = agesOf(copy);
  const difference = differenceOf({ ...before, ...ages }, copy);
  const records = (difference ? newRecordsOf(difference) : {}) as Copy;
  if (countOf(records) > MOST_RECORDS) return false;
  const text = JSON.stringify({ difference });
  if (difference && !(await addChange(transaction, userId, scopeKey, text))) return false;
  if (!(await renewAge(transaction, userId, scopeKey, ages))) return false;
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
 * Keeps what the server has answered in every stored copy, in the transaction that takes it out of the
 * queue. Gives what has to be called once that is committed.
 */
export async function keepDone(
  transaction: SqlConnection,
  userId: string,
  done: RecordChange,
): Promise<() => void> {
  const text = JSON.stringify({ done });
  const scopes = await storedScopes(transaction, userId);
  for (const scopeKey of scopes) {
    if (await addChange(transaction, userId, scopeKey, text)) continue;
    const copy = await readCopy(transaction, userId, scopeKey);
    if (copy) await writeWhole(transaction, userId, scopeKey, withChange(copy, JSON.parse(text), scopeKey));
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
