import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';

let file: DatabaseSync;

beforeEach(() => {
  device.restart();
  vi.resetModules();
  device.keyValues.clear();
  device.databases.clear();
  file = new DatabaseSync(':memory:');
  device.databases.set('vemra-cache.db', file);
});

const load = () => import('./index');
const version = (of = file) => of.prepare('PRAGMA user_version').get()?.user_version;

test('an older file is brought up step by step and keeps its rows', async () => {
  const { getDatabase } = await load();
  await getDatabase();
  expect(version()).toBe(5);
  // Turns the file into one of version 3.
  file.exec(`ALTER TABLE checklist_progress DROP COLUMN item_revision;
    ALTER TABLE offline_operations DROP COLUMN base_data_json;
    DROP TABLE sync_conflicts;
    INSERT INTO checklist_progress (user_id, checklist_id, item_id, completion_mode, revision, fetched_at)
      VALUES ('ada', 'c', 'i', 'shared', 1, 1);
    PRAGMA user_version = 3;`);
  device.restart();
  vi.resetModules();
  const { readChecklistProgress, writeChecklistProgress } = await load();
  expect(await readChecklistProgress('ada', 'c', 'shared', 1)).toMatchObject([
    { itemId: 'i', itemRevision: 0 },
  ]);
  expect(version()).toBe(5);
  await writeChecklistProgress('ada', null, 'c', 'shared', 1, [{ itemId: 'j', done: true }]);
  expect(await readChecklistProgress('ada', 'c', 'shared', 1)).toMatchObject([{ itemId: 'j', done: true }]);
});

test('a file of a newer build is used as it is', async () => {
  await (await load()).getDatabase();
  file.exec('PRAGMA user_version = 7');
  device.restart();
  vi.resetModules();
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  await (await load()).getDatabase();
  expect([version(), warn.mock.calls[0]?.[0]]).toEqual([
    7,
    'SQLite cache version 7, uygulamanın desteklediği 5 sürümünden yeni.',
  ]);
});

test('a file that is no database is set aside and a new one begun, which is told once', async () => {
  const path = join(mkdtempSync(join(tmpdir(), 'database-')), 'damaged.db');
  writeFileSync(path, 'no database '.repeat(1000));
  device.databases.set('vemra-cache.db', new DatabaseSync(path));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const first = await load();
  await first.writeChecklistProgress('ada', null, 'c', 'shared', 1, [{ itemId: 'i', done: true }]);
  expect(first.hasUntoldDamage()).toBe(true);
  await first.markDamageTold();

  device.restart();
  vi.resetModules();
  const next = await load();
  expect(await next.readChecklistProgress('ada', 'c', 'shared', 1)).toMatchObject([{ itemId: 'i' }]);
  expect(next.hasUntoldDamage()).toBe(false);
  expect(readFileSync(path, 'utf8')).toMatch(/^no database/);
});

/** A file with a large stored copy and three unsent changes, the second of them refused. */
async function makeFullFile(): Promise<string> {
  const path = join(mkdtempSync(join(tmpdir(), 'database-')), 'full.db');
  file = new DatabaseSync(path);
  device.databases.set('vemra-cache.db', file);
  const { writeSnapshot } = await load();
  await writeSnapshot('ada', 'access:all', { notes: [{ _id: 'n', content: 'copy '.repeat(20_000) }] });
  const addChange = file.prepare(
    `INSERT INTO offline_operations (user_id, resource_type, resource_id, operation_type, request_path,
       request_method, payload_json, client_operation_id, status, created_at, updated_at)
     VALUES ('ada', 'task', ?, 'update', '/', 'PATCH', ?, ?, ?, 1, 1)`,
  );
  for (const [id, status] of Object.entries({ first: 'pending', second: 'conflict', third: 'pending' })) {
    const longText = `${id} `.repeat(1000);
    addChange.run(id, JSON.stringify({ description: `${longText} middle of ${id} ${longText}` }), id, status);
  }
  file.exec(`INSERT INTO sync_conflicts (conflict_id, operation_id, user_id, resource_type, resource_id,
      conflict_type, local_data_json, created_at)
    VALUES ('refused', 2, 'ada', 'task', 'second', 'revision_conflict', '{}', 1);
    PRAGMA wal_checkpoint(TRUNCATE); PRAGMA journal_mode = DELETE;`);
  return path;
}

/** Overwrites every page of the file that holds one of these texts. */
function damagePagesWith(path: string, texts: string[]): void {
  const [bytes, pageSize] = [readFileSync(path), 4096];
  for (let at = 0; at < bytes.length; at += pageSize) {
    const page = bytes.subarray(at, at + pageSize);
    if (texts.some((text) => page.includes(text))) page.fill(0xff);
  }
  writeFileSync(path, bytes);
}

test.each([
  ['the stored copies alone', [], ['pending', 'conflict', 'pending'], false],
  ['the conflicts', ['revision_conflict'], ['pending', 'pending', 'pending'], true],
  ['one change', ['middle of third'], ['pending', 'conflict'], true],
])('damage to %s leaves the other unsent changes in place', async (_, texts, statuses, isTold) => {
  const path = await makeFullFile();
  file.close();
  damagePagesWith(path, ['access:all', ...texts]);
  device.databases.set('vemra-cache.db', new DatabaseSync(path));
  device.restart();
  vi.resetModules();
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  const { hasUntoldDamage, readSnapshot, serializeDatabaseRead } = await load();
  await readSnapshot('ada', 'access:all');
  const changes = await serializeDatabaseRead((database) =>
    database.all('SELECT id, status FROM offline_operations ORDER BY id'),
  );
  expect(changes).toEqual(statuses.map((status, place) => ({ id: place + 1, status })));
  expect(hasUntoldDamage()).toBe(isTold);
});

test('a failure that passes while the unsent changes are being copied costs none of them', async () => {
  const path = await makeFullFile();
  file.close();
  damagePagesWith(path, ['access:all']);
  device.databases.set('vemra-cache.db', new DatabaseSync(path));
  device.restart();
  vi.resetModules();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { hasUntoldDamage, readSnapshot, serializeDatabaseRead } = await load();
  let failures = 6;
  device.pause = async () => {
    const next = device.databases.get('vemra-cache-2.db');
    const isReady = next?.isTransaction === false && version(next) === 5;
    if (isReady && failures-- > 0) throw new Error('disk I/O error');
  };
  await expect(readSnapshot('ada', 'access:all')).rejects.toThrow('disk I/O error');
  device.pause = null;
  await readSnapshot('ada', 'access:all');
  const count = await serializeDatabaseRead((database) => database.all('SELECT id FROM offline_operations'));
  expect([count?.length, hasUntoldDamage()]).toEqual([3, false]);
});

test('a locked file is tried again, any other failure is told at once and stops nobody', async () => {
  vi.useFakeTimers();
  const { serializeDatabaseWrite } = await load();
  let tries = 0;
  const locked = serializeDatabaseWrite(async () => {
    tries += 1;
    throw new Error('database is locked');
  }).catch((error) => error.message);
  const failing = serializeDatabaseWrite(async () => {
    throw new Error('other');
  }).catch((error) => error.message);
  const next = serializeDatabaseWrite(async () => 'next');
  await vi.advanceTimersByTimeAsync(3499);
  expect(tries).toBe(6);
  await vi.advanceTimersByTimeAsync(1);
  vi.useRealTimers();
  expect([await locked, tries, await failing, await next]).toEqual([
    'database is locked',
    7,
    'other',
    'next',
  ]);
});

test('a stored copy has a row for each record, which only a newer one replaces', async () => {
  const { purgeUserCache, readSnapshot, writeSnapshot } = await load();
  const task = { _id: 't', title: 'A', updatedAt: '2030-01-02' };
  await writeSnapshot('ada', 'access:all', {
    assignedTasks: [task],
    tasksByProject: { p: [{ ...task, title: 'B' }] },
  });
  await writeSnapshot('ada', 'access:all', {
    tasksByProject: { p: [{ ...task, title: 'C', updatedAt: '2030-01-01' }] },
  });
  const rows = () => file.prepare('SELECT resource_id, payload_json FROM resources').all();
  expect(rows()).toMatchObject([{ resource_id: 't', payload_json: expect.stringContaining('"A"') }]);
  expect((await readSnapshot<object>('ada', 'access:all'))?.data).toHaveProperty('tasksByProject');
  file.exec('UPDATE cache_snapshots SET completed = 0');
  expect(await readSnapshot('ada', 'access:all')).toBeNull();
  await purgeUserCache('ada');
  expect(rows()).toEqual([]);
});

test('what was deleted can not be read in the file either', async () => {
  const path = join(mkdtempSync(join(tmpdir(), 'database-')), 'purged.db');
  device.databases.set('vemra-cache.db', new DatabaseSync(path));
  const { purgeUserCache, writeSnapshot } = await load();
  await writeSnapshot('ada', 'access:all', { notes: [{ _id: 'n', content: 'a secret' }] });
  const texts = () => [path, `${path}-wal`].map((name) => readFileSync(name, 'latin1')).join();
  expect(texts()).toContain('a secret');
  await purgeUserCache('ada');
  expect(texts()).not.toContain('a secret');
});

test('without a database, a copy is kept all the same, and goes with the others', async () => {
  vi.doMock('@/platform/storage/database', () => ({ openDatabase: async () => null }));
  const { purgeUserCache, readSnapshot, writeSnapshot } = await load();
  vi.doUnmock('@/platform/storage/database');
  for (const user of ['ada', 'bo']) await writeSnapshot(user, 'access:all', { notes: [] });
  await purgeUserCache('ada');
  expect(await readSnapshot('ada', 'access:all')).toBeNull();
  expect(await readSnapshot('bo', 'access:all')).toMatchObject({ data: { notes: [] } });
});

test('copies outside the database leave room for what people type', async () => {
  vi.doMock('@/platform/storage/database', () => ({ openDatabase: async () => null }));
  const second = await load();
  vi.doUnmock('@/platform/storage/database');
  const names = () => [...device.keyValues.keys()].filter((key) => key.includes('fallback'));
  await second.writeSnapshot('ada', 'access:all', { notes: [] });
  expect(names()).toHaveLength(1);
  await second.writeSnapshot('ada', 'access:all', { notes: [{ content: 'long '.repeat(200_000) }] });
  expect(names()).toEqual([]);

  await second.writeSnapshot('bo', 'access:all', { notes: [] });
  device.restart();
  vi.resetModules();
  const first = await load();
  await first.getDatabase();
  await vi.waitFor(() => expect(names()).toEqual([]));
});
