import { wait } from '../clock';
import type { Database } from './serial-database';
import { openSqlite } from './sqlite';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database';

// A page that was just reloaded may still hold the file for a moment; another tab holds it for good.
const TRIES = 4;

export async function openDatabase(name: string): Promise<Database | null> {
  for (let attempt = 1; attempt <= TRIES; attempt += 1) {
    try {
      return await openSqlite(name);
    } catch (error) {
      if (attempt === TRIES) console.warn('No database in this tab:', error);
      await wait(300);
    }
  }
  return null;
}
