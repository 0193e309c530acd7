import { device, whileRunning } from './device.node.ts';
import { type Database, type SqlRow, serialDatabase } from './serial-database.ts';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database.ts';

export async function openDatabase(name: string): Promise<Database | null> {
  const database = device.openDatabase(name);
  return serialDatabase({
    exec: (sql) => whileRunning(() => database.exec(sql)),
    run: (sql, params = []) =>
      whileRunning(() => ({ changes: Number(database.prepare(sql).run(...params).changes) })),
    first: (sql, params = []) =>
      whileRunning(() => (database.prepare(sql).get(...params) as SqlRow | undefined) ?? null),
    all: (sql, params = []) => whileRunning(() => database.prepare(sql).all(...params) as SqlRow[]),
  });
}
