export type SqlValue = string | number | null;
// biome-ignore lint/suspicious/noExplicitAny: a row's columns are known only to its query
export type SqlRow = Record<string, any>;

/** Runs one statement at a time. `params` replace the "?" in it, in their order. */
export type SqlConnection = {
  exec(sql: string): Promise<void>;
  run(sql: string, params?: SqlValue[]): Promise<{ changes: number }>;
  first(sql: string, params?: SqlValue[]): Promise<SqlRow | null>;
  all(sql: string, params?: SqlValue[]): Promise<SqlRow[]>;
};

export type Database = SqlConnection & {
  /** Runs `work` in an exclusive transaction: all of it is stored, or nothing when it fails. */
  exclusive<T>(work: (transaction: SqlConnection) => Promise<T>): Promise<T>;
  /** Rewrites the file: until then, deleted rows can still be read in it. */
  eraseDeleted(): Promise<void>;
};

/** One caller at a time: a statement of another caller never lands inside an open transaction. */
export function serialDatabase(connection: SqlConnection): Database {
  let last: Promise<unknown> = Promise.resolve();
  const inTurn = <T>(work: () => Promise<T>): Promise<T> => {
    const turn = last.then(work, work);
    last = turn.then(
      () => undefined,
      () => undefined,
    );
    return turn;
  };
  return {
    exec: (sql) => inTurn(() => connection.exec(sql)),
    run: (sql, params) => inTurn(() => connection.run(sql, params)),
    first: (sql, params) => inTurn(() => connection.first(sql, params)),
    all: (sql, params) => inTurn(() => connection.all(sql, params)),
    eraseDeleted: () =>
      inTurn(async () => {
        await connection.exec('VACUUM');
        await connection.exec('PRAGMA wal_checkpoint(TRUNCATE)');
      }),
    exclusive: (work) =>
      inTurn(async () => {
        await connection.exec('BEGIN EXCLUSIVE');
        try {
          const result = await work(connection);
          await connection.exec('COMMIT');
          return result;
        } catch (error) {
          await connection.exec('ROLLBACK').catch(() => undefined);
          throw error;
        }
      }),
  };
}
