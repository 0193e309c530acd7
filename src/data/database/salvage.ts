import type { Database, SqlConnection, SqlRow } from '@/platform/storage/database';

/** What nobody else has. Everything else can be fetched again. */
const UNSENT_TABLES = ['offline_operations', 'offline_id_mappings', 'sync_conflicts'];

type Rows = { rows: SqlRow[]; isComplete: boolean };

/** Reads a table at once or, where a page of it is damaged, row by row with the ids from an index. */
async function readRows(database: Database, table: string): Promise<Rows> {
  try {
    return { rows: await database.all(`SELECT * FROM ${table}`), isComplete: true };
  } catch (error) {
    console.warn(`${table} tamamen okunamadı:`, error);
  }
  const ids = await database.all(`SELECT rowid AS id FROM ${table}`).catch(() => []);
  const rows: SqlRow[] = [];
  for (const { id } of ids) {
    const row = await database.first(`SELECT * FROM ${table} WHERE rowid = ?`, [id]).catch(() => null);
    if (row) rows.push(row);
  }
  return { rows, isComplete: false };
}

async function insertRows(transaction: SqlConnection, table: string, rows: SqlRow[]): Promise<void> {
  const columns = await transaction.all('SELECT name FROM pragma_table_info(?)', [table]);
  for (const row of rows) {
    // The damaged file may be of another version.
    const names = columns.map(({ name }) => name).filter((name) => name in row);
    await transaction.run(
      `INSERT OR IGNORE INTO ${table} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`,
      names.map((name) => row[name]),
    );
  }
}

/**
 * Copies the unsent changes of a damaged file, as far as they can be read. Tells whether that was all.
 * Nothing happens to rows that an earlier try has copied.
 */
export async function copyUnsentChanges(damaged: Database, to: Database): Promise<boolean> {
  const found: Rows[] = [];
  for (const table of UNSENT_TABLES) found.push(await readRows(damaged, table));
  await to.exclusive(async (transaction) => {
    for (const [place, { rows }] of found.entries()) {
      await insertRows(transaction, UNSENT_TABLES[place]!, rows);
    }
    // Without its conflict, nobody could decide on a refused change: the server is asked again.
    await transaction.run(
      `UPDATE offline_operations SET status = 'pending', next_retry_at = 0 WHERE status = 'conflict'
       AND id NOT IN (SELECT operation_id FROM sync_conflicts WHERE resolution_status = 'unresolved')`,
    );
  });
  return found.every(({ isComplete }) => isComplete);
}
