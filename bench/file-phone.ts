import { mkdtempSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { setTimeout as rest } from 'node:timers/promises';
import { afterAll } from 'vitest';
import { device } from '@/platform/device.node';
import { largeOwner, largeSeed } from '../server/large.ts';
import { startPhone } from '../src/data/testing/phone.ts';

/** Long enough for all work that an action puts off. */
const LATER_MS = 500;

const folder = mkdtempSync(join(tmpdir(), 'tenvolis-bench-'));
afterAll(() => rmSync(folder, { recursive: true, force: true }));

device.openDatabase = (name) => {
  const known = device.databases.get(name);
  if (known) return known;
  const database = new DatabaseSync(join(folder, name));
  // Without checkpoints, the log keeps all that is written, so that it can be counted.
  database.exec('PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = 0');
  device.databases.set(name, database);
  return database;
};

/** A phone whose database is a file, with so many tasks and the rest of the large data set. */
export async function startFilePhone(tasks: number) {
  const seed = largeSeed(Date.now(), 'password');
  const phone = await startPhone({ ...seed, projects: seed.projects?.slice(0, tasks / 50) });
  await phone.signIn(largeOwner);
  const data = (await phone.app.refreshAppData({ force: true }))!;
  await rest(LATER_MS);
  return { phone, data };
}

export type Cost = { ms: number; bytes: number; requests: number };

/** What an action costs, with all the work that follows from it. `ms` is the processor's time. */
export async function costOf({ server }: { server: Server }, action: () => unknown): Promise<Cost> {
  const [name, database] = [...device.databases][0]!;
  database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
  const { mark } = await server.control.requests();
  const before = process.cpuUsage();
  await action();
  await rest(LATER_MS);
  const { user, system } = process.cpuUsage(before);
  const { requests } = await server.control.requests(mark);
  return {
    ms: (user + system) / 1000,
    bytes: statSync(join(folder, `${name}-wal`)).size,
    requests: requests.length,
  };
}

type Server = Awaited<ReturnType<typeof startPhone>>['server'];
