import { processState } from '@/platform/process-state';
import { type Database, openDatabase } from '@/platform/storage/database';
import { deleteFallbacks } from './fallback-copies';
import { databaseFile, isDamaged, nextDatabaseFile, setFileAside } from './file';
import { retryDatabaseLock } from './locked';
import { migrateDatabase } from './migrations';
import { copyUnsentChanges } from './salvage';

type DatabaseState = { databasePromise: Promise<Database | null> | null; operationQueue: Promise<unknown> };

const state = processState<DatabaseState>('vemra.sqlite.database-state', () => ({
  databasePromise: null,
  operationQueue: Promise.resolve(),
}));

async function openFile(name: string): Promise<Database | null> {
  const database = await openDatabase(name);
  if (!database) return null;
  await database.exec('PRAGMA busy_timeout = 5000; PRAGMA foreign_keys = ON;');
  await retryDatabaseLock(async () => {
    await database.exec('PRAGMA journal_mode = WAL');
    await migrateDatabase(database);
  });
  return database;
}

/** Opens a new file with the damaged one's unsent changes. If interrupted, the next start does it again. */
async function replaceDamagedFile(error: unknown): Promise<Database | null> {
  console.error('Veritabanı dosyası bozuk, yenisi açılıyor:', error);
  const damaged = await openDatabase(await databaseFile());
  const next = await openFile(nextDatabaseFile());
  if (!damaged || !next) return null;
  const isComplete = await copyUnsentChanges(damaged, next);
  await setFileAside(!isComplete);
  return next;
}

function use(opening: Promise<Database | null>): Promise<Database | null> {
  state.databasePromise = opening.catch((error) => {
    state.databasePromise = null;
    throw error;
  });
  return state.databasePromise;
}

async function openCurrentFile(): Promise<Database | null> {
  const database = await openFile(await databaseFile());
  // What windows without a database have left here takes the room of typed texts.
  if (database) deleteFallbacks().catch((error) => console.error(error));
  return database;
}

/** The one open database, or null where there is none, as in a browser's second tab. */
export const getDatabase = (): Promise<Database | null> =>
  state.databasePromise ??
  use(
    openCurrentFile().catch((error) => {
      if (!isDamaged(error)) throw error;
      return replaceDamagedFile(error);
    }),
  );

/**
 * Runs `work` after that of all earlier calls. Returns null without a database. `work` runs again if the file
 * was locked or damaged. So it must be repeatable, like one statement or one exclusive transaction.
 */
function serialize<T>(work: (database: Database) => Promise<T>): Promise<T | null> {
  const onDatabase = () =>
    retryDatabaseLock(async () => {
      const database = await getDatabase();
      return database ? work(database) : null;
    });
  const run = () =>
    onDatabase().catch(async (error) => {
      if (!isDamaged(error)) throw error;
      await use(replaceDamagedFile(error));
      return onDatabase();
    });
  const turn = state.operationQueue.then(run, run);
  // Drop the result: a large stored copy would otherwise stay in memory until the next call.
  state.operationQueue = turn.then(
    () => {},
    () => {},
  );
  return turn;
}

// Reads and writes share one queue: a read sees every write that was asked for before it.
export const serializeDatabaseRead = serialize;
export const serializeDatabaseWrite = serialize;
