import type { StatementSync } from 'node:sqlite';
import { device, whileRunning } from '../device.node.ts';
import { type Database, type SqlRow, serialDatabase } from './serial-database.ts';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database.ts';

export async function openDatabase(name: string): Promise<Database | null> {
  if (!device.hasDatabase) return null;
  const database = device.openDatabase(name);
  const statements = new Map<string, StatementSync>();
  const prepare = (sql: string): StatementSync => {
    if (/^\s*(INSERT|UPDATE|DELETE)/.test(sql) && device.refusesWrite?.()) throw new Error('disk I/O error');
    const statement = statements.get(sql) ?? database.prepare(sql);
    statements.set(sql, statement);
    return statement;
  };
  return serialDatabase({
    exec: (sql) => whileRunning(() => database.exec(sql)),
    run: (sql, params = []) => whileRunning(() => ({ changes: Number(prepare(sql).run(...params).changes) })),
    first: (sql, params = []) =>
      whileRunning(() => (prepare(sql).get(...params) as SqlRow | undefined) ?? null),
    all: (sql, params = []) => whileRunning(() => prepare(sql).all(...params) as SqlRow[]),
  });
}
