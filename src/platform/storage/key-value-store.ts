import { Storage } from 'expo-sqlite/kv-store';
import { openSqlite } from './sqlite';

/** The database file that `Storage` uses. */
const FILE = 'ExpoSQLiteStorage';

/** Takes large entries too, such as the list of all conversations of a user. */
export const keyValueStore = {
  /** Whether it can be written at each letter: here each write is a transaction. */
  isQuick: false,
  get: (key: string): Promise<string | null> => Storage.getItemAsync(key),
  set: (key: string, value: string): Promise<void> => Storage.setItemAsync(key, value),
  delete: async (...keys: string[]): Promise<void> => {
    for (const key of keys) await Storage.removeItemAsync(key);
  },
  keys: (): Promise<string[]> => Storage.getAllKeysAsync(),
  eraseDeleted: async (): Promise<void> => (await openSqlite(FILE)).eraseDeleted(),
  watchOthers: (_prefix: string, _listener: () => void): void => {},
};
