import * as SQLite from 'expo-sqlite';
import { type Database, type SqlRow, type SqlValue, serialDatabase } from './serial-database';

type Result = SQLite.SQLiteExecuteAsyncResult<SqlRow>;

export async function openSqlite(name: string): Promise<Database> {
  const database = await SQLite.openDatabaseAsync(name);

  async function execute<T>(sql: string, params: SqlValue[], read: (result: Result) => T | Promise<T>) {
    const statement = await database.prepareAsync(sql);
    try {
      return await read(await statement.executeAsync<SqlRow>(params));
    } finally {
      // After a failed statement, this fails as well, and must not hide the first error.
      await statement.finalizeAsync().catch(() => undefined);
    }
  }

  return serialDatabase({
    exec: (sql) => database.execAsync(sql),
    run: (sql, params = []) => execute(sql, params, ({ changes }) => ({ changes })),
    first: (sql, params = []) => execute(sql, params, (result) => result.getFirstAsync()),
    all: (sql, params = []) => execute(sql, params, (result) => result.getAllAsync()),
  });
}
