import type { Database } from '@/platform/storage/database';

// Earlier files are upgraded step by step. Never change a step that has shipped: it won't run again.
const STEPS = [
  `CREATE TABLE IF NOT EXISTS resources (
    user_id TEXT NOT NULL,
    workspace_id TEXT NOT NULL DEFAULT '',
    resource_type TEXT NOT NULL,
    resource_id TEXT NOT NULL,
    project_id TEXT NOT NULL DEFAULT '',
    status TEXT NOT NULL DEFAULT '',
    is_deleted INTEGER NOT NULL DEFAULT 0,
    payload_json TEXT NOT NULL,
    source_updated_at INTEGER NOT NULL DEFAULT 0,
    fetched_at INTEGER NOT NULL,
    cache_version INTEGER NOT NULL DEFAULT 1,
    PRIMARY KEY (user_id, resource_type, resource_id)
  );
  CREATE INDEX IF NOT EXISTS resources_scope_idx
    ON resources (user_id, workspace_id, resource_type, status, is_deleted);
  CREATE INDEX IF NOT EXISTS resources_project_idx ON resources (user_id, project_id, resource_type);
  CREATE TABLE IF NOT EXISTS cache_snapshots (
    user_id TEXT NOT NULL,
    scope_key TEXT NOT NULL,
    payload_json TEXT NOT NULL,
    fetched_at INTEGER NOT NULL,
    completed INTEGER NOT NULL DEFAULT 0,
    cache_version INTEGER NOT NULL DEFAULT 1,
    PRIMARY KEY (user_id, scope_key)
  );
  CREATE TABLE IF NOT EXISTS sync_metadata (
    user_id TEXT NOT NULL,
    scope_key TEXT NOT NULL,
    state TEXT NOT NULL,
    last_attempt_at INTEGER,
    last_success_at INTEGER,
    error TEXT,
    PRIMARY KEY (user_id, scope_key)
  );`,

  `CREATE TABLE IF NOT EXISTS checklist_progress (
    user_id TEXT NOT NULL,
    workspace_id TEXT NOT NULL DEFAULT '',
    checklist_id TEXT NOT NULL,
    item_id TEXT NOT NULL,
    completion_mode TEXT NOT NULL,
    revision INTEGER NOT NULL,
    done INTEGER NOT NULL DEFAULT 0,
    completed_by_user_id TEXT,
    completed_by_name TEXT,
    completed_at TEXT,
    fetched_at INTEGER NOT NULL,
    PRIMARY KEY (user_id, checklist_id, item_id, completion_mode, revision)
  );
  CREATE INDEX IF NOT EXISTS checklist_progress_scope_idx
    ON checklist_progress (user_id, workspace_id, checklist_id, completion_mode, revision);`,

  `CREATE TABLE IF NOT EXISTS offline_operations (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id TEXT NOT NULL,
    workspace_id TEXT NOT NULL DEFAULT '',
    resource_type TEXT NOT NULL,
    resource_id TEXT NOT NULL,
    operation_type TEXT NOT NULL,
    request_path TEXT NOT NULL,
    request_method TEXT NOT NULL,
    payload_json TEXT NOT NULL,
    base_revision TEXT,
    client_operation_id TEXT NOT NULL,
    depends_on_resource_id TEXT,
    status TEXT NOT NULL DEFAULT 'pending',
    attempt_count INTEGER NOT NULL DEFAULT 0,
    next_retry_at INTEGER NOT NULL DEFAULT 0,
    last_error TEXT,
    created_at INTEGER NOT NULL,
    updated_at INTEGER NOT NULL
  );
  CREATE UNIQUE INDEX IF NOT EXISTS offline_operations_client_idx
    ON offline_operations (user_id, client_operation_id);
  CREATE INDEX IF NOT EXISTS offline_operations_ready_idx
    ON offline_operations (user_id, status, next_retry_at, id);
  CREATE TABLE IF NOT EXISTS offline_id_mappings (
    user_id TEXT NOT NULL,
    local_id TEXT NOT NULL,
    server_id TEXT NOT NULL,
    resource_type TEXT NOT NULL,
    created_at INTEGER NOT NULL,
    PRIMARY KEY (user_id, local_id)
  );`,

  `ALTER TABLE checklist_progress ADD COLUMN item_revision INTEGER NOT NULL DEFAULT 0;`,

  `ALTER TABLE offline_operations ADD COLUMN base_data_json TEXT;
  CREATE TABLE IF NOT EXISTS sync_conflicts (
    conflict_id TEXT PRIMARY KEY NOT NULL,
    operation_id INTEGER NOT NULL,
    user_id TEXT NOT NULL,
    workspace_id TEXT NOT NULL DEFAULT '',
    resource_type TEXT NOT NULL,
    resource_id TEXT NOT NULL,
    conflict_type TEXT NOT NULL,
    base_revision TEXT,
    server_revision TEXT,
    base_data_json TEXT,
    local_data_json TEXT NOT NULL,
    server_data_json TEXT,
    field_conflicts_json TEXT,
    safe_merge_json TEXT,
    created_at INTEGER NOT NULL,
    resolved_at INTEGER,
    resolution_status TEXT NOT NULL DEFAULT 'unresolved'
  );
  CREATE UNIQUE INDEX IF NOT EXISTS sync_conflicts_operation_idx
    ON sync_conflicts (user_id, operation_id) WHERE resolution_status = 'unresolved';
  CREATE INDEX IF NOT EXISTS sync_conflicts_user_idx
    ON sync_conflicts (user_id, resolution_status, created_at DESC);`,
];

export const DATABASE_VERSION = STEPS.length;

/** All missing steps are stored or none: their transaction also sets the new version. */
export async function migrateDatabase(database: Database): Promise<void> {
  const version = Number((await database.first('PRAGMA user_version'))?.user_version) || 0;
  if (version > DATABASE_VERSION) {
    console.warn(
      `SQLite cache version ${version}, uygulamanın desteklediği ${DATABASE_VERSION} sürümünden yeni.`,
    );
  }
  if (version >= DATABASE_VERSION) return;
  const missing = [...STEPS.slice(version), `PRAGMA user_version = ${DATABASE_VERSION}`];
  await database.exclusive((transaction) => transaction.exec(missing.join('\n')));
}
