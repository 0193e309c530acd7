import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { getDatabase, serializeDatabaseRead, serializeDatabaseWrite } from './connection';
import { entityRows, storeEntityRows } from './entity-rows';
import { deleteFallbacks, fallbackKey } from './fallback-copies';
import { jsonInPieces } from './json-in-pieces';

/** The version of the stored format. Copies of other versions are ignored. */
export const CACHE_VERSION = 3;

export type StoredSnapshot<T> = { data: T; fetchedAt: number };
export type SyncState = 'refreshing' | 'current' | 'failed';

/** In letters. A browser has little room beside its database, and what people type needs it more. */
const LARGEST_FALLBACK = 500_000;

export async function readSnapshot<T>(userId: string, scopeKey: string): Promise<StoredSnapshot<T> | null> {
  if (!(await getDatabase())) return readFallback(userId, scopeKey);
  const row = await serializeDatabaseRead((database) =>
    database.first(
      `SELECT payload_json, fetched_at FROM cache_snapshots
       WHERE user_id = ? AND scope_key = ? AND completed = 1 AND cache_version = ?`,
      [userId, scopeKey, CACHE_VERSION],
    ),
  );
  return row ? { data: JSON.parse(row.payload_json), fetchedAt: row.fetched_at } : null;
}

async function readFallback<T>(userId: string, scopeKey: string): Promise<StoredSnapshot<T> | null> {
  const text = await keyValueStore.get(fallbackKey(userId, scopeKey));
  const entry = text ? JSON.parse(text) : null;
  return entry?.cacheVersion === CACHE_VERSION ? entry : null;
}

/**
 * Stores a copy, and a row for each of its records. `latest` is called only when this write begins, so that
 * no older copy replaces a newer one. If it returns null, nothing is written.
 */
export async function writeLatestSnapshot(
  userId: string,
  scopeKey: string,
  latest: () => object | null,
): Promise<void> {
  if (!(await getDatabase())) {
    const data = latest();
    if (!data) return;
    const entry = { data, fetchedAt: now(), cacheVersion: CACHE_VERSION };
    const [key, text] = [fallbackKey(userId, scopeKey), JSON.stringify(entry)];
    return text.length > LARGEST_FALLBACK ? keyValueStore.delete(key) : keyValueStore.set(key, text);
  }
  let data: object | null = null;
  await serializeDatabaseWrite(async (database) => {
    data = latest() ?? data;
    const copy = data;
    if (!copy) return;
    const at = now();
    await database.exclusive(async (transaction) => {
      await storeSnapshotRow(transaction, userId, scopeKey, copy, at);
      await storeRecords(transaction, userId, scopeKey, copy, at);
    });
  });
}

export const writeSnapshot = (userId: string, scopeKey: string, data: object): Promise<void> =>
  writeLatestSnapshot(userId, scopeKey, () => data);

/** Stores a row for each record of a copy, or of a part of it, and marks the scope as current. */
export async function storeRecords(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
  data: object,
  at: number,
): Promise<void> {
  await storeEntityRows(connection, userId, entityRows(data, at), at);
  await connection.run(
    `INSERT INTO sync_metadata (user_id, scope_key, state, last_attempt_at, last_success_at, error)
     VALUES (?, ?, 'current', ?, ?, NULL)
     ON CONFLICT (user_id, scope_key) DO UPDATE SET state = excluded.state,
       last_attempt_at = excluded.last_attempt_at, last_success_at = excluded.last_success_at, error = NULL`,
    [userId, scopeKey, at, at],
  );
}

export async function storeSnapshotRow(
  connection: SqlConnection,
  userId: string,
  scopeKey: string,
  data: object,
  at: number,
): Promise<void> {
  // Pauses with a query, not with a timer: timers stand still while the app is in the background.
  const text = await jsonInPieces(data, () => connection.first('SELECT 1'));
  await connection.run(
    `INSERT INTO cache_snapshots (user_id, scope_key, payload_json, fetched_at, completed, cache_version)
     VALUES (?, ?, ?, ?, 1, ?)
     ON CONFLICT (user_id, scope_key) DO UPDATE SET payload_json = excluded.payload_json,
       fetched_at = excluded.fetched_at, completed = 1, cache_version = excluded.cache_version`,
    [userId, scopeKey, text, at, CACHE_VERSION],
  );
}

export async function markSyncState(
  userId: string,
  scopeKey: string,
  state: SyncState,
  error?: unknown,
): Promise<void> {
  const text = error ? String((error as Error).message || error).slice(0, 500) : null;
  await serializeDatabaseWrite((database) =>
    database.run(
      `INSERT INTO sync_metadata (user_id, scope_key, state, last_attempt_at, error) VALUES (?, ?, ?, ?, ?)
       ON CONFLICT (user_id, scope_key) DO UPDATE SET state = excluded.state,
         last_attempt_at = excluded.last_attempt_at, error = excluded.error`,
      [userId, scopeKey, state, now(), text],
    ),
  );
}

/** Deletes a person's stored copies, but not their unsent changes, id mappings and conflicts. */
export async function purgeUserCache(userId: string): Promise<void> {
  if (!userId) return;
  await serializeDatabaseWrite((database) =>
    database.exclusive(async (transaction) => {
      for (const table of ['cache_snapshots', 'resources', 'sync_metadata', 'checklist_progress']) {
        await transaction.run(`DELETE FROM ${table} WHERE user_id = ?`, [userId]);
      }
    }),
  );
  await deleteFallbacks(fallbackKey(userId, ''));
  // `eraseDeleted` needs as much free space as the file takes. If it fails, the rows are still deleted.
  await serializeDatabaseWrite((database) => database.eraseDeleted()).catch((error) =>
    console.warn('VACUUM başarısız:', error),
  );
  await keyValueStore.eraseDeleted().catch((error) => console.warn('VACUUM başarısız:', error));
}
