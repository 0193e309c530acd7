import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';
import { NativeObject } from './expo-base.ts';

const never = new Promise<never>(() => {});

type Params = Record<string, SQLInputValue>;

/**
 * The phone's database engine, with the same SQL and the same calls. Each database is among the `files`. Once the
 * app `isOver`, what it has begun goes no further.
 */
export function sqliteModule(files: Map<string, DatabaseSync>, isOver: () => boolean) {
  const open = (path: string) => {
    const file = files.get(path) ?? new DatabaseSync(':memory:');
    files.set(path, file);
    return file;
  };

  class NativeDatabase extends NativeObject {
    readonly file: DatabaseSync;
    constructor(path: string) {
      super();
      this.file = open(path);
    }
    async initAsync() {}
    initSync() {}
    async closeAsync() {}
    async isInTransactionAsync() {
      return this.file.isTransaction;
    }
    async execAsync(sql: string) {
      if (isOver()) await never;
      this.file.exec(sql);
    }
    async prepareAsync(statement: NativeStatement, sql: string) {
      if (isOver()) await never;
      statement.prepare(this.file, sql);
    }
    execSync(sql: string) {
      this.file.exec(sql);
    }
    prepareSync(statement: NativeStatement, sql: string) {
      statement.prepare(this.file, sql);
    }
  }

  class NativeStatement extends NativeObject {
    #file: DatabaseSync | undefined;
    #statement: StatementSync | undefined;
    #rows: unknown[][] = [];

    prepare(file: DatabaseSync, sql: string) {
      this.#file = file;
      this.#statement = file.prepare(sql);
      this.#statement.setReturnArrays(true);
    }
    runSync(_database: NativeDatabase, params: Params) {
      const rows = this.#statement?.all(...Object.values(params)) as unknown as unknown[][];
      this.#rows = rows.slice(1);
      const counts = this.#file?.prepare('SELECT changes() AS changes, last_insert_rowid() AS id').get();
      return { changes: counts?.changes, lastInsertRowId: counts?.id, firstRowValues: rows[0] ?? [] };
    }
    stepSync() {
      return this.#rows.shift() ?? null;
    }
    getAllSync() {
      return this.#rows.splice(0);
    }
    getColumnNamesSync() {
      return this.#statement?.columns().map(({ name }) => name);
    }
    resetSync() {}
    finalizeSync() {}
    runAsync = async (database: NativeDatabase, params: Params) => this.runSync(database, params);
    stepAsync = async () => this.stepSync();
    getAllAsync = async () => this.getAllSync();
    getColumnNamesAsync = async () => this.getColumnNamesSync();
    resetAsync = async () => {};
    finalizeAsync = async () => {};
  }

  return { defaultDatabaseDirectory: '/data', NativeDatabase, NativeStatement, bundledExtensions: {} };
}
