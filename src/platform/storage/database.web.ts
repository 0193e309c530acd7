import { wait } from '../clock';
import type { Database } from './serial-database';
import { openSqlite } from './sqlite';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database';

// A page that was just reloaded may still hold the file for a moment; another tab holds it for good.
const TRIES = 4;

/** Where `expo-sqlite` keeps its files, and how many it makes when it finds none. */
const FOLDER = 'expo-sqlite';
const FILES = 6;

export async function openDatabase(name: string): Promise<Database | null> {
  for (let attempt = 1; attempt <= TRIES; attempt += 1) {
    try {
      await completeFiles();
      return await openSqlite(name);
    } catch (error) {
      if (attempt === TRIES) console.warn('No database in this tab:', error);
      await wait(300);
    }
  }
  return null;
}

/** Creates missing files. After an interrupted first start there are too few, and nothing can be stored. */
async function completeFiles(): Promise<void> {
  const root = await navigator.storage.getDirectory();
  const folder = await root.getDirectoryHandle(FOLDER, { create: true });
  let count = 0;
  for await (const _name of folder.keys()) count += 1;
  for (; count > 0 && count < FILES; count += 1) {
    await folder.getFileHandle(crypto.randomUUID(), { create: true });
  }
}
