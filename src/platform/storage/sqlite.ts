import * as SQLite from 'expo-sqlite';
import { type Database, type SqlRow, type SqlValue, serialDatabase } from './serial-database';

export async function openSqlite(name: string): Promise<Database> {
  const database = await SQLite.openDatabaseAsync(name);
  return serialDatabase({
    exec: (sql) => database.execAsync(sql),
    run: async (sql, params = []) => {
      const result = await database.runAsync(sql, params as SqlValue[]);
      return { changes: result.changes };
    },
    first: (sql, params = []) => database.getFirstAsync<SqlRow>(sql, params as SqlValue[]),
    all: (sql, params = []) => database.getAllAsync<SqlRow>(sql, params as SqlValue[]),
  });
}
