import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { startTestServer } from '../testing.ts';
import { openData } from './data.ts';
import type { Note } from './types.ts';

const newFolder = () => {
  const folder = mkdtempSync(join(tmpdir(), 'tenvolis-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
};

test('who registered with a capital İ in an earlier version still gets in', async () => {
  const dataDir = newFolder();
  const login = { email: 'irem@example.com', password: 'password' };
  const { app, ids } = await startTestServer({ people: [login] }, { dataDir });
  const { store, users } = app.env.data;
  const user = users.get(ids.people[login.email])!;
  store.change(() => users.put({ ...user, email: 'i\u0307rem@example.com' }));
  app.close();
  const next = await startTestServer({}, { dataDir });
  expect((await next.call('POST', '/api/mobile/login', login)).status).toBe(200);
  next.app.close();
});

test('a note that was stored before a field was added has it after the next start', () => {
  const path = join(newFolder(), 'data.db');
  const { store, notes } = openData(path);
  const old = { id: 'a', title: 'Plan', people: [], shares: [] } as Partial<Note> as Note;
  store.change(() => notes.put(old));
  store.close();
  const next = openData(path);
  expect(next.notes.get('a')).toMatchObject({ title: 'Plan', drawingData: [] });
  next.store.close();
});
