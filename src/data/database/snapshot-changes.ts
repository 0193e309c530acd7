import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { CACHE_VERSION } from './snapshots';

// A snapshot is large, and most changes of it are small. They are kept in rows of their own beside it, in
// their order, until it is written anew. The first of these rows tells how old the copy is by now.

/** Together they stay small beside the snapshot, and few enough to be laid over it at once. */
const MOST_TEXT = 2 ** 21;
const LEAST_COUNTED = 2 ** 13;
const DIGITS = 8;

const agesKey = (scopeKey: string) => `changes:${scopeKey}:`;
const endOf = (scopeKey: string) => `${agesKey(scopeKey)}~`;

/** Removes the changes beside one snapshot, or all of a person's. */
export async function forgetChanges(
  connection: SqlConnection,
  userId: string,
  scopeKey?: string,
): Promise<void> {
  const [from, to] = scopeKey ? [agesKey(scopeKey), endOf(scopeKey)] : ['changes:', 'changes:~'];
  await connection.run('DELETE FROM cache_snapshots WHERE user_id = ? AND scope_key >= ? AND scope_key < ?', [
    userId,
    from,
    to,
  ]);
}

const insert = (connection: SqlConnection, userId: string, key: string, text: string) =>
  connection.run(
    `INSERT INTO cache_snapshots (user_id, scope_key, payload_json, fetched_at, completed, cache_version)
     VALUES (?, ?, ?, ?, 0, ?)`,
    [userId, key, text, now(), CACHE_VERSION],
  );

/** The snapshot has just been written: what comes now is kept beside it. */
export async function beginChanges(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
): Promise<void> {
  await forgetChanges(connection, userId, scopeKey);
  await insert(connection, userId, agesKey(scopeKey), '{}');
}

/** False when the snapshot is gone, or not the one that changes may be kept beside. */
export async function renewAge(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
  ages: object,
): Promise<boolean> {
  const { changes } = await connection.run(
    'UPDATE cache_snapshots SET payload_json = ?, fetched_at = ? WHERE user_id = ? AND scope_key = ?',
    [JSON.stringify(ages), now(), userId, agesKey(scopeKey)],
  );
  return changes > 0;
}

/** False when there is no room left: the snapshot has to be written anew. */
export async function addChange(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
  text: string,
): Promise<boolean> {
  const row = await connection.first(
    'SELECT MAX(scope_key) AS last FROM cache_snapshots WHERE user_id = ? AND scope_key > ? AND scope_key < ?',
    [userId, agesKey(scopeKey), endOf(scopeKey)],
  );
  // The key counts the text up to here, which also keeps the order.
  const before = Number(String(row?.last ?? '').slice(agesKey(scopeKey).length));
  const length = before + Math.max(LEAST_COUNTED, text.length);
  if (length > MOST_TEXT) return false;
  await insert(connection, userId, agesKey(scopeKey) + String(length).padStart(DIGITS, '0'), text);
  return true;
}

/** The scopes of which a person has a snapshot. Only the index is read: the rows are large. */
export async function storedScopes(connection: SqlConnection, userId: string): Promise<string[]> {
  const rows = await connection.all('SELECT scope_key FROM cache_snapshots WHERE user_id = ?', [userId]);
  return rows.map(({ scope_key }) => scope_key).filter((key) => /^(workspace|access):/.test(key));
}

type Stored = { data: object; changes: unknown[]; ages: object };

const QUERY = `SELECT scope_key, payload_json, completed, cache_version FROM cache_snapshots
  WHERE user_id = ? AND (scope_key = ? OR (scope_key >= ? AND scope_key < ?))`;

/** One statement, so that no write comes between a snapshot and its changes. Null without a snapshot. */
export async function readSnapshotWithChanges(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
): Promise<Stored | null> {
  const rows = await connection.all(QUERY, [userId, scopeKey, agesKey(scopeKey), endOf(scopeKey)]);
  const snapshot = rows.find((row) => row.scope_key === scopeKey);
  if (snapshot?.completed !== 1 || snapshot.cache_version !== CACHE_VERSION) return null;
  const ages = rows.find((row) => row.scope_key === agesKey(scopeKey));
  const changes = rows
    .filter((row) => row !== snapshot && row !== ages)
    .sort((one, other) => (one.scope_key < other.scope_key ? -1 : 1));
  return {
    data: JSON.parse(snapshot.payload_json),
    changes: changes.map(({ payload_json }) => JSON.parse(payload_json)),
    ages: ages ? JSON.parse(ages.payload_json) : {},
  };
}
