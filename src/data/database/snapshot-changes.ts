import { now } from '@/platform/clock';
import type { SqlConnection, SqlRow } from '@/platform/storage/database';
import { CACHE_VERSION } from './snapshots';

// Most changes of a snapshot are small, so each is stored in a row of its own beside it, until the snapshot
// is written as a whole again. The first of these rows holds the copy's newest timestamps and ETags.

/**
 * How much text all changes of a snapshot may have together, so that applying them is fast. Each counts as at
 * least `LEAST_COUNTED`, which limits their number too.
 */
const MOST_TEXT = 2 ** 21;
const LEAST_COUNTED = 2 ** 13;
const DIGITS = 8;

const agesKey = (scopeKey: string) => `changes:${scopeKey}:`;
const endOf = (scopeKey: string) => `${agesKey(scopeKey)}~`;

/** Deletes the changes of one snapshot or, without a `scopeKey`, of all of a person's snapshots. */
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

/** Called after a whole snapshot was stored: deletes its old changes and adds the row for its timestamps. */
export async function beginChanges(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
): Promise<void> {
  await forgetChanges(connection, userId, scopeKey);
  await insert(connection, userId, agesKey(scopeKey), '{}');
}

/** The ETags of the answers that a copy is made from, by what the server was asked. */
export type Etags = Record<string, string>;

/**
 * Stores a copy's newest timestamps and ETags. False without a row for them: the snapshot is gone, or
 * unfinished.
 */
export async function renewAge(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
  ages: object,
  etags: Etags,
): Promise<boolean> {
  const lastChange = await lastChangeOf(connection, userId, scopeKey);
  const { changes } = await connection.run(
    'UPDATE cache_snapshots SET payload_json = ?, fetched_at = ? WHERE user_id = ? AND scope_key = ?',
    [JSON.stringify({ ...ages, etags, lastChange }), now(), userId, agesKey(scopeKey)],
  );
  return changes > 0;
}

/** Splits the row that `renewAge` writes. A change that was added since makes its ETags invalid. */
function newestOf(row: SqlRow | null | undefined, lastChange: string): { ages: object; etags: Etags } {
  const { etags, lastChange: known, ...ages } = row ? JSON.parse(row.payload_json) : {};
  return { ages, etags: etags && known === lastChange ? etags : {} };
}

/** A snapshot's ETags, without reading the snapshot. */
export async function readEtags(connection: SqlConnection, userId: string, scopeKey: string): Promise<Etags> {
  const row = await connection.first(
    'SELECT payload_json FROM cache_snapshots WHERE user_id = ? AND scope_key = ?',
    [userId, agesKey(scopeKey)],
  );
  return newestOf(row, await lastChangeOf(connection, userId, scopeKey)).etags;
}

/** The key of a snapshot's newest change; "" without any. */
async function lastChangeOf(connection: SqlConnection, userId: string, scopeKey: string): Promise<string> {
  const row = await connection.first(
    'SELECT MAX(scope_key) AS last FROM cache_snapshots WHERE user_id = ? AND scope_key > ? AND scope_key < ?',
    [userId, agesKey(scopeKey), endOf(scopeKey)],
  );
  return row?.last ?? '';
}

/** Adds a change to a snapshot. False if there is no room left: the snapshot must be written as a whole. */
export async function addChange(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
  text: string,
): Promise<boolean> {
  const last = await lastChangeOf(connection, userId, scopeKey);
  // The key ends with the length of all changes so far, which also keeps them in order.
  const before = Number(last.slice(agesKey(scopeKey).length));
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

type Stored = { data: object; changes: unknown[]; ages: object; etags: Etags };

const QUERY = `SELECT scope_key, payload_json, completed, cache_version FROM cache_snapshots
  WHERE user_id = ? AND (scope_key = ? OR (scope_key >= ? AND scope_key < ?))`;

/**
 * Reads a snapshot and its changes in one statement, so that no write comes in between. Null if there is no
 * complete snapshot.
 */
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
    ...newestOf(ages, changes.at(-1)?.scope_key ?? ''),
  };
}
