import { device } from './device.node.ts';
import { type Database, type SqlRow, serialDatabase } from './serial-database.ts';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database.ts';

export async function openDatabase(name: string): Promise<Database> {
  const database = device.openDatabase(name);
  return serialDatabase({
    exec: async (sql) => database.exec(sql),
    run: async (sql, params = []) => ({ changes: Number(database.prepare(sql).run(...params).changes) }),
    first: async (sql, params = []) => (database.prepare(sql).get(...params) as SqlRow | undefined) ?? null,
    all: async (sql, params = []) => database.prepare(sql).all(...params) as SqlRow[],
  });
}
