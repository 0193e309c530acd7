import './kept-page';

import { after, wait } from '../clock';
import type { Database } from './serial-database';
import { openSqlite } from './sqlite';

export type { Database, SqlConnection, SqlRow, SqlValue } from './serial-database';

// A page that was just reloaded may still hold the file for a moment; another tab holds it for good.
const TRIES = 4;

/** Where `expo-sqlite` keeps its files, and how many it makes when it finds none. */
const FOLDER = 'expo-sqlite';
const FILES = 6;

/** In a private window, Chromium drops the files behind an open database ten minutes after they were last listed. */
const LIST_AGAIN_MS = 3 * 60_000;
let isListing = false;

export async function openDatabase(name: string): Promise<Database | null> {
  for (let attempt = 1; attempt <= TRIES; attempt += 1) {
    try {
      await completeFiles();
      const database = await openSqlite(name);
      if (!isListing) listAgainLater();
      isListing = true;
      return database;
    } catch (error) {
      if (attempt === TRIES) console.warn('No database in this tab:', error);
      await wait(300);
    }
  }
  return null;
}

function listAgainLater(): void {
  after(LIST_AGAIN_MS, () => {
    countFiles().catch(() => undefined);
    listAgainLater();
  });
}

async function openFolder(): Promise<FileSystemDirectoryHandle> {
  const root = await navigator.storage.getDirectory();
  return root.getDirectoryHandle(FOLDER, { create: true });
}

async function countFiles(): Promise<number> {
  let count = 0;
  for await (const _name of (await openFolder()).keys()) count += 1;
  return count;
}

/** Creates missing files. After an interrupted first start there are too few, and nothing can be stored. */
async function completeFiles(): Promise<void> {
  const folder = await openFolder();
  for (let count = await countFiles(); count > 0 && count < FILES; count += 1) {
    await folder.getFileHandle(crypto.randomUUID(), { create: true });
  }
}
