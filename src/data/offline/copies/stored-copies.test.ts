import { afterEach, beforeEach, expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../../testing/phone';

const ADA = 'ada@example.org';
const STEPS = [...Array(30).keys()];
let phone: Phone;
let workspaceId: string;
let ids: { task: string; note: string; list: string };

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }],
    projects: [{ name: 'House', owner: ADA, tasks: [{ title: 'Roof' }, { title: 'Door' }] }],
    notes: [{ title: 'Plan', owner: ADA }],
    checklists: [{ fileName: 'Tools', owner: ADA, items: ['Saw'] }],
  });
  await phone.signIn(ADA);
  const { api, refreshAppData } = phone.app;
  workspaceId = String((await api.getWorkspaces())[0]!._id);
  const { tasksByProject, notes, checklists } = (await refreshAppData({ force: true }))!;
  await refreshAppData({ force: true, filter: { workspaceId } });
  const [task] = Object.values(tasksByProject).flat();
  ids = { task: task!._id, note: notes[0]!._id, list: checklists[0]!._id };
});

afterEach(() => {
  device.pause = null;
});

/** Every stored copy, as the app shows it after a restart without a connection. */
async function opened(): Promise<string[]> {
  device.pause = null;
  phone.goOffline();
  await phone.restart();
  const copies = [];
  for (const filter of [{}, { workspaceId }]) copies.push(await phone.app.hydrateAppDataCache(filter));
  return copies.map((copy) => JSON.stringify([copy?.tasksByProject, copy?.notes, copy?.checklists]));
}

/** Kills the app at the given call of its storage. */
function killAt(step: number): void {
  let calls = 0;
  device.pause = async () => {
    calls += 1;
    if (calls > step) device.run.isOver = true;
  };
}

test('a queued change is in the queue or in every copy, whenever the app is killed while it is sent', {
  timeout: 90_000,
}, async () => {
  const isThere = (copies: string[], round: number) =>
    copies.every((copy) => copy.includes(`Roof ${round}`) && copy.includes(`New ${round}`));
  const failures = [];
  for (const step of STEPS) {
    phone.goOffline();
    await phone.app.api.updateTask({ id: ids.task, title: `Roof ${step}` });
    await phone.app.api.createNote({ title: `New ${step}`, workspaceId });
    killAt(step);
    phone.goOnline().catch(() => {});
    await new Promise((resolve) => setTimeout(resolve, 30));
    if (!isThere(await opened(), step)) failures.push(step);
    await phone.goOnline();
  }
  expect(failures).toEqual([]);
});

test('an answered change is in every copy, whenever the app is killed while a copy is written anew', {
  timeout: 90_000,
}, async () => {
  const tasks = Array.from({ length: 310 }, (_, i) => ({ title: `Part ${i}` }));
  const { projects } = await phone.server.control.plant({ projects: [{ name: 'Ship', owner: ADA, tasks }] });
  const tablet = await phone.server.signIn(ADA);
  const move = (action: string) => tablet.patch('/api/projects', { id: projects.Ship, action });
  const failures = [];
  for (const step of STEPS) {
    await move('archive');
    await phone.app.refreshAppData({ force: true });
    await phone.app.api.updateTask({ id: ids.task, title: `Roof ${step}` });
    await move('unarchive');
    killAt(step);
    phone.app.refreshAppData({ force: true }).catch(() => {});
    await new Promise((resolve) => setTimeout(resolve, 50));
    if (!(await opened()).every((copy) => copy.includes(`Roof ${step}`))) failures.push(step);
    await phone.goOnline();
  }
  expect(failures).toEqual([]);
});

test('what was made offline and deleted once it was sent does not come back from a stored copy', async () => {
  const plan = await phone.app.api.getNote(ids.note);
  phone.goOffline();
  const note = await phone.app.api.createNote({ title: 'Ladder', workspaceId });
  // Stores the copies while the new note is still in the queue.
  phone.app.upsertCachedEntity('note', { ...plan, title: 'Plans' });
  await new Promise((resolve) => setTimeout(resolve, 30));
  await phone.restart();
  await phone.goOnline();
  await phone.app.api.removeNoteForever(phone.app.serverIdOf(note._id));
  const words = (await opened()).map((copy) => [copy.includes('Plans'), copy.includes('Ladder')]);
  expect(words).toEqual(Array(2).fill([true, false]));
});

test('what was made offline shows after a kill between its answer and that of the next one', async () => {
  const plan = await phone.app.api.getNote(ids.note);
  phone.goOffline();
  await phone.app.api.createNote({ title: 'Ladder', workspaceId });
  await phone.app.api.createNote({ title: 'Rope', workspaceId });
  const send = device.fetch;
  device.fetch = async (url, init) =>
    String(init.body).includes('Rope') ? new Promise<Response>(() => {}) : send(url, init);
  phone.goOnline().catch(() => {});
  await expect.poll(async () => (await phone.queue()).length).toBe(1);
  phone.app.upsertCachedEntity('note', { ...plan, title: 'Plans' });
  await new Promise((resolve) => setTimeout(resolve, 30));
  const count = (copy: string) => ['Plans', 'Ladder', 'Rope'].map((word) => copy.split(word).length - 1);
  expect((await opened()).map(count)).toEqual(Array(2).fill([1, 1, 1]));
  device.fetch = send;
});

test('what the server has answered shows after a kill in the very next moment, deletions too', async () => {
  const { api } = phone.app;
  await api.updateTask({ id: ids.task, title: 'Chimney' });
  await api.createNote({ title: 'Ladder', workspaceId });
  await api.bulkResources([{ resourceType: 'checklist', id: ids.list, action: 'deleteForever' }]);
  const words = ['Chimney', 'Ladder', 'Saw'];
  const shown = (await opened()).map((copy) => words.filter((word) => copy.includes(word)));
  expect(shown).toEqual(Array(2).fill(['Chimney', 'Ladder']));
  await phone.goOnline();
  await phone.app.api.deleteTask(ids.task);
  expect((await opened()).map((copy) => copy.includes('Chimney'))).toEqual([false, false]);
});

test('a change that an earlier version of the app stored is still read', async () => {
  await phone.app.api.updateTask({ id: ids.task, title: 'Chimney' });
  const [database] = [...device.databases.values()];
  const { changes } = database!
    .prepare(
      "UPDATE cache_snapshots SET payload_json = json_set(payload_json, '$.done', payload_json -> '$.done[0]') WHERE payload_json ->> '$.done[0].fields.title' = 'Chimney'",
    )
    .run();
  expect(changes).toBe(2);
  expect((await opened()).map((copy) => copy.includes('Chimney'))).toEqual([true, true]);
});

test('more changes than fit beside a copy are taken into it', async () => {
  const { api } = phone.app;
  const text = 'A long story. '.repeat(3500);
  await api.updateTask({ id: ids.task, title: 'Chimney' });
  for (let save = 1; save < 90; save += 1) await api.updateNote(ids.note, { richContent: text + save });
  const copies = await opened();
  expect(copies.map((copy) => copy.includes(`${text}89`) && copy.includes('Chimney'))).toEqual([true, true]);
  const [database] = [...device.databases.values()];
  const kept = database!.prepare(
    "SELECT SUM(LENGTH(payload_json)) AS length FROM cache_snapshots WHERE scope_key LIKE 'changes:%'",
  );
  expect(Number(kept.get()!.length)).toBeLessThan(2 * 2 ** 21);
});

test('a refused access takes the changes beside a copy along', async () => {
  const { api } = phone.app;
  await api.updateTask({ id: ids.task, title: 'Chimney' });
  await phone.server.control.trouble({ path: '/api/projects', times: 1, status: 403 });
  await expect(api.getProjects()).rejects.toThrow();
  const [database] = [...device.databases.values()];
  expect(JSON.stringify(database!.prepare('SELECT * FROM cache_snapshots').all())).not.toContain('Chimney');
  await phone.app.refreshAppData({ force: true, filter: {} });
  const isWritten = () => database!.prepare('SELECT 1 FROM cache_snapshots WHERE completed = 1').get();
  await expect.poll(isWritten).toBeDefined();
  expect((await opened())[0]).toContain('Chimney');
});

test('the first copy after a sign-in outlives a kill in the next moment, and its records follow', async () => {
  await phone.signOut();
  await phone.signIn(ADA);
  const [database] = [...device.databases.values()];
  const count = (table: string) =>
    Number(database!.prepare(`SELECT COUNT(*) AS rows FROM ${table}`).get()!.rows);
  device.pause = async () => {
    if (!database!.isTransaction && count('cache_snapshots') > 0) device.run.isOver = true;
  };
  phone.app.refreshAppData({ force: true }).catch(() => {});
  await expect.poll(() => device.run.isOver).toBe(true);
  expect(count('resources')).toBe(0);
  expect((await opened())[0]).toContain('Roof');
  await phone.goOnline();
  await phone.app.refreshAppData({ force: true });
  await expect.poll(() => count('resources')).toBeGreaterThan(0);
});
