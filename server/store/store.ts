import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { againstRule } from '../refusals.ts';

type Row = { readonly id: string };
type Key = string | null | undefined | readonly string[];
type Indexes<T, K extends string> = Record<K, (row: T) => Key>;
type Undo = () => void;

/** In characters. Nobody else is served while a document is written or read. */
const longest = 30_000_000;

/**
 * All documents are held in memory and written through to one SQLite file.
 * Reads are plain look-ups; a change is one transaction that is on disk when `change` returns.
 * A stored document is never altered in place: put a new one.
 */
export class Store {
  readonly #db: DatabaseSync;
  readonly #statements: Record<'put' | 'drop' | 'blob' | 'blobKeys' | 'putBlob' | 'dropBlob', StatementSync>;
  readonly #tables = new Map<string, Table<Row>>();
  readonly #dirty = new Map<string, { table: Table<Row>; id: string }>();
  readonly #blobs = new Map<string, string | Uint8Array | null>();
  #undo: Undo[] = [];
  #depth = 0;
  /** Grows with every change, so that values computed from the data can be cached until the next one. */
  version = 0;

  constructor(path: string) {
    this.#db = new DatabaseSync(path);
    // The documents live in memory, so a second process on the same file would overwrite this one's.
    this.#db.exec(`
      PRAGMA locking_mode = EXCLUSIVE;
      PRAGMA journal_mode = WAL;
      PRAGMA synchronous = FULL;
      CREATE TABLE IF NOT EXISTS documents (
        seq INTEGER PRIMARY KEY, kind TEXT NOT NULL, id TEXT NOT NULL, body TEXT NOT NULL, UNIQUE (kind, id));
      CREATE TABLE IF NOT EXISTS blobs (key TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
    `);
    this.#statements = {
      put: this.#db.prepare(
        'INSERT INTO documents (kind, id, body) VALUES (?, ?, ?) ON CONFLICT (kind, id) DO UPDATE SET body = excluded.body',
      ),
      drop: this.#db.prepare('DELETE FROM documents WHERE kind = ? AND id = ?'),
      blob: this.#db.prepare('SELECT value FROM blobs WHERE key = ?'),
      blobKeys: this.#db.prepare('SELECT key FROM blobs WHERE key > ? AND key < ? ORDER BY key LIMIT ?'),
      putBlob: this.#db.prepare('INSERT OR REPLACE INTO blobs (key, value) VALUES (?, ?)'),
      dropBlob: this.#db.prepare('DELETE FROM blobs WHERE key = ?'),
    };
  }

  /** A document that was stored before a field was added gets it from `defaults`. */
  table<T extends Row, K extends string = never>(
    name: string,
    indexes: Indexes<T, K>,
    defaults: Partial<T> = {},
  ): Table<T, K> {
    const table = new Table<T, K>(name, indexes, (id, undo) => this.#changed(name, id, undo));
    for (const row of this.#db
      .prepare('SELECT body FROM documents WHERE kind = ? ORDER BY seq')
      .iterate(name)) {
      table.load({ ...defaults, ...JSON.parse(String(row.body)) });
    }
    this.#tables.set(name, table as unknown as Table<Row>);
    return table;
  }

  /** Runs `work` as one transaction. A nested one can fail without undoing the outer one. */
  change<R>(work: () => R): R {
    const mark = this.#undo.length;
    this.#depth += 1;
    try {
      const result = work();
      if (this.#depth === 1) this.#write();
      return result;
    } catch (error) {
      while (this.#undo.length > mark) this.#undo.pop()?.();
      this.version += 1;
      throw error;
    } finally {
      this.#depth -= 1;
      if (this.#depth === 0) {
        this.#undo = [];
        this.#dirty.clear();
        this.#blobs.clear();
      }
    }
  }

  /** Reads a value that isn't held in memory: blobs are for what is large or rarely read. */
  blob(key: string): string | Uint8Array | null {
    const waiting = this.#blobs.get(key);
    if (waiting !== undefined) return waiting;
    const row = this.#statements.blob.get(key);
    return (row?.value as string | Uint8Array | undefined) ?? null;
  }

  setBlob(key: string, value: string | Uint8Array | null) {
    const before = this.#blobs.get(key);
    this.#undo.push(() => (before === undefined ? this.#blobs.delete(key) : this.#blobs.set(key, before)));
    this.#blobs.set(key, value);
  }

  /** The first keys of blobs that lie between two texts. */
  blobKeys(from: string, to: string, limit: number): string[] {
    return this.#statements.blobKeys.all(from, to, limit).map((row) => String(row.key));
  }

  clear() {
    this.change(() => {
      for (const table of this.#tables.values()) for (const row of [...table.all()]) table.delete(row.id);
      this.#db.exec('DELETE FROM blobs');
    });
  }

  get isOpen(): boolean {
    return this.#db.isOpen;
  }

  close() {
    this.#db.close();
  }

  #changed(name: string, id: string, undo: Undo) {
    if (this.#depth === 0) throw new Error(`Change of ${name} outside a transaction`);
    this.version += 1;
    this.#undo.push(undo);
    this.#dirty.set(`${name}/${id}`, { table: this.#tables.get(name) as Table<Row>, id });
  }

  #write() {
    if (this.#dirty.size + this.#blobs.size === 0) return;
    const { put, drop, putBlob, dropBlob } = this.#statements;
    this.#db.exec('BEGIN IMMEDIATE');
    try {
      for (const { table, id } of this.#dirty.values()) {
        const row = table.get(id);
        const body = row && JSON.stringify(row);
        if (body && body.length > longest) throw againstRule('This has become too large to be stored.');
        if (body) put.run(table.name, id, body);
        else drop.run(table.name, id);
      }
      for (const [key, value] of this.#blobs) {
        if (value === null) dropBlob.run(key);
        else putBlob.run(key, value);
      }
      this.#db.exec('COMMIT');
    } catch (error) {
      this.#db.exec('ROLLBACK');
      throw error;
    }
  }
}

export class Table<T extends Row, K extends string = never> {
  readonly name: string;
  readonly #rows = new Map<string, T>();
  readonly #indexes: [read: (row: T) => Key, ids: Map<string, Set<string>>][] = [];
  readonly #byName = new Map<K, Map<string, Set<string>>>();
  readonly #changed: (id: string, undo: Undo) => void;

  constructor(name: string, indexes: Indexes<T, K>, changed: (id: string, undo: Undo) => void) {
    this.name = name;
    this.#changed = changed;
    for (const key of Object.keys(indexes) as K[]) {
      const ids = new Map<string, Set<string>>();
      this.#indexes.push([indexes[key], ids]);
      this.#byName.set(key, ids);
    }
  }

  get(id: string | null | undefined): T | undefined {
    return id == null ? undefined : this.#rows.get(id);
  }

  all(): IterableIterator<T> {
    return this.#rows.values();
  }

  /** The rows under one key of an index, in the order in which they were made. */
  by(index: K, key: string | null | undefined): T[] {
    if (key == null) return [];
    const ids = this.#byName.get(index)?.get(key);
    return ids ? Array.from(ids, (id) => this.#rows.get(id) as T) : [];
  }

  put(row: T): T {
    const before = this.#rows.get(row.id);
    this.#place(row.id, before, row);
    this.#changed(row.id, () => this.#place(row.id, row, before));
    return row;
  }

  delete(id: string) {
    const before = this.#rows.get(id);
    if (!before) return;
    this.#place(id, before, undefined);
    this.#changed(id, () => this.#place(id, undefined, before));
  }

  /** Adds a row that was read from disk. */
  load(row: T) {
    this.#place(row.id, undefined, row);
  }

  #place(id: string, before: T | undefined, after: T | undefined) {
    if (after) this.#rows.set(id, after);
    else this.#rows.delete(id);
    for (const [read, index] of this.#indexes) {
      const old = before ? keysOf(read(before)) : [];
      const fresh = new Set(after ? keysOf(read(after)) : []);
      for (const key of old) {
        if (fresh.has(key)) continue;
        const ids = index.get(key);
        ids?.delete(id);
        if (ids?.size === 0) index.delete(key);
      }
      for (const key of fresh) {
        const ids = index.get(key);
        if (ids) ids.add(id);
        else index.set(key, new Set([id]));
      }
    }
  }
}

function keysOf(value: Key): readonly string[] {
  if (value == null) return [];
  return typeof value === 'string' ? [value] : value;
}
