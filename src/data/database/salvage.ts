import type { Database, SqlConnection, SqlRow } from '@/platform/storage/database';
import { isDamaged } from './file';

/** Only these tables hold what the server doesn't have. Everything else can be fetched again. */
const UNSENT_TABLES = ['offline_operations', 'offline_id_mappings', 'sync_conflicts'];

type Rows = { rows: SqlRow[]; isComplete: boolean };

/** For `catch`: gives `left` for lost data. Rethrows what may be temporary, so that copying starts over. */
const insteadOfLost =
  <T>(left: T) =>
  (error: unknown): T => {
    // A file of an earlier version may lack a table.
    if (isDamaged(error) || /no such table/i.test(String(error))) return left;
    throw error;
  };

/** Reads a table at once or, where a page of it is damaged, row by row with the ids from an index. */
async function readRows(database: Database, table: string): Promise<Rows> {
  const all = await database.all(`SELECT * FROM ${table}`).catch(insteadOfLost(null));
  if (all) return { rows: all, isComplete: true };
  console.warn(`${table} tamamen okunamadı`);
  const ids = await database.all(`SELECT rowid AS id FROM ${table}`).catch(insteadOfLost([]));
  const rows: SqlRow[] = [];
  for (const { id } of ids) {
    const row = await database
      .first(`SELECT * FROM ${table} WHERE rowid = ?`, [id])
      .catch(insteadOfLost(null));
    if (row) rows.push(row);
  }
  return { rows, isComplete: false };
}

async function insertRows(transaction: SqlConnection, table: string, rows: SqlRow[]): Promise<void> {
  const columns = await transaction.all('SELECT name FROM pragma_table_info(?)', [table]);
  for (const row of rows) {
    // The damaged file may be of another version, with other columns.
    const names = columns.map(({ name }) => name).filter((name) => name in row);
    await transaction.run(
      `INSERT OR IGNORE INTO ${table} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`,
      names.map((name) => row[name]),
    );
  }
}

/**
 * Copies the unsent changes of a damaged file, as far as they can be read. Returns whether that was all.
 * Rows that an earlier try has copied stay as they are.
 */
export async function copyUnsentChanges(damaged: Database, to: Database): Promise<boolean> {
  const found: Rows[] = [];
  for (const table of UNSENT_TABLES) found.push(await readRows(damaged, table));
  await to.exclusive(async (transaction) => {
    for (const [place, { rows }] of found.entries()) {
      await insertRows(transaction, UNSENT_TABLES[place]!, rows);
    }
    // A refused change whose conflict is lost is sent again: otherwise nobody could decide about it.
    await transaction.run(
      `UPDATE offline_operations SET status = 'pending', next_retry_at = 0 WHERE status = 'conflict'
       AND id NOT IN (SELECT operation_id FROM sync_conflicts WHERE resolution_status = 'unresolved')`,
    );
  });
  return found.every(({ isComplete }) => isComplete);
}
