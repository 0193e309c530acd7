import type { Database } from './serial-database';
import { openSqlite } from './sqlite';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database';

/** Null where the device has no database. */
export const openDatabase = (name: string): Promise<Database | null> => openSqlite(name);
