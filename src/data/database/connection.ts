import { processState } from '@/platform/process-state';
import { type Database, openDatabase } from '@/platform/storage/database';
import { databaseFile, isDamaged, setFileAside } from './file';
import { retryDatabaseLock } from './locked';
import { migrateDatabase } from './migrations';

type DatabaseState = { databasePromise: Promise<Database | null> | null; operationQueue: Promise<unknown> };

const state = processState<DatabaseState>('vemra.sqlite.database-state', () => ({
  databasePromise: null,
  operationQueue: Promise.resolve(),
}));

async function initializeDatabase(): Promise<Database | null> {
  const database = await openDatabase(await databaseFile());
  if (!database) return null;
  await database.exec('PRAGMA busy_timeout = 5000; PRAGMA foreign_keys = ON;');
  await retryDatabaseLock(async () => {
    await database.exec('PRAGMA journal_mode = WAL');
    await migrateDatabase(database);
  });
  return database;
}

/** Begins a new file, once, when the present one turns out to be damaged. */
async function orWithNewFile<T>(work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    if (!isDamaged(error)) throw error;
    console.error('Veritabanı dosyası bozuk, yenisi açılıyor:', error);
    await setFileAside();
    state.databasePromise = null;
    return work();
  }
}

/** The one open database, or null where there is none, as in a browser's second tab. */
export function getDatabase(): Promise<Database | null> {
  state.databasePromise ??= orWithNewFile(initializeDatabase).catch((error) => {
    state.databasePromise = null;
    throw error;
  });
  return state.databasePromise;
}

/**
 * Runs `work` when all earlier calls have settled, and gives null without a database.
 * `work` is one statement or one exclusive transaction, since it may start anew.
 */
function serialize<T>(work: (database: Database) => Promise<T>): Promise<T | null> {
  const run = () =>
    orWithNewFile(() =>
      retryDatabaseLock(async () => {
        const database = await getDatabase();
        return database ? work(database) : null;
      }),
    );
  const turn = state.operationQueue.then(run, run);
  // Whatever it gave, a stored copy perhaps, must not be held until the next turn.
  state.operationQueue = turn.then(
    () => {},
    () => {},
  );
  return turn;
}

// Reads and writes share one queue: a read sees every write that was asked for before it.
export const serializeDatabaseRead = serialize;
export const serializeDatabaseWrite = serialize;
