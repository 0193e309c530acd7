import { beforeEach, expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
let phone: Phone;
let tablet: Awaited<ReturnType<Phone['server']['signIn']>>;
let roof: string;
let plan: string;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }],
    projects: [{ name: 'House', owner: ADA, tasks: [{ title: 'Roof' }] }],
    notes: [{ title: 'Plan', owner: ADA, richContent: 'Start' }],
  });
  await phone.signIn(ADA);
  await phone.app.refreshAppData({ force: true });
  tablet = await phone.server.signIn(ADA);
  roof = phone.server.ids.tasks.Roof!;
  plan = phone.server.ids.notes.Plan!;
});

const ignore = () => undefined;
const kept = () => [...device.keyValues.keys()].filter((key) => key.includes('cut-off'));
const note = async () => (await tablet.get(`/api/notes?id=${plan}`)).body;
const write = (richContent: string, before: string, baseRevision = 1) =>
  phone.app.api.updateNote(plan, { richContent, baseRevision }, { base: { richContent: before } });
const syncAll = async () => {
  await phone.goOnline();
  await phone.queue();
  await phone.app.runSyncEngine();
};

test.each([true, false])(
  'what is done just before a browser page closes is there once, in its order (the server heard of it: %s)',
  async (isHeard) => {
    const projectId = phone.server.ids.projects.House!;
    await phone.closePage(() => {
      const { api } = phone.app;
      api.updateTask({ id: roof, title: 'New roof', status: 'done' }).catch(ignore);
      api.updateTask({ id: roof, status: 'todo' }).catch(ignore);
      api.updateTask({ id: roof, assignees: [] }).catch(ignore);
      api.createTask({ projectId, title: 'Walls' }).catch(ignore);
      api.createTask({ projectId, title: 'Walls' }).catch(ignore);
    }, isHeard);
    await syncAll();
    const tasks = (await tablet.get(`/api/tasks?projectId=${projectId}`)).body;
    const shown = tasks.map(({ title, status }: Record<string, string>) => `${title} ${status}`);
    expect(shown.toSorted()).toEqual(['New roof todo', 'Walls todo', 'Walls todo']);
    expect([await phone.queue(), kept()]).toEqual([[], []]);
  },
);

test('words typed in a disputed text stay with it when a browser page closes', async () => {
  phone.goOffline();
  await write('Mine', 'Start');
  await tablet.put('/api/notes', { id: plan, richContent: 'Theirs' });
  await phone.goOnline();
  await phone.closePage(() => {
    device.refusesWrite = () => true;
    write('Mine and more', 'Mine').catch(ignore);
  });
  await syncAll();
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Mine and more' } }]);
  expect(await note()).toMatchObject({ richContent: 'Theirs' });
});
