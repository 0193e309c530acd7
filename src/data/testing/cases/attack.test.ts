import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
const BEN = 'ben@example.org';
let phone: Phone;
let ben: Awaited<ReturnType<Phone['server']['signIn']>>;
let tablet: typeof ben;
let ids: any;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: BEN }],
    projects: [
      { name: 'House', owner: BEN, shares: { [ADA]: ['view', 'edit'] }, tasks: [{ title: 'Roof' }] },
    ],
    notes: [{ title: 'Plan', owner: BEN, shares: { [ADA]: ['view', 'edit'] }, richContent: 'Start' }],
    checklists: [
      {
        fileName: 'Trip',
        owner: BEN,
        shares: { [ADA]: ['view', 'edit', 'checklist.complete'] },
        items: ['Tent', 'Map'],
      },
    ],
  } as never);
  await phone.signIn(ADA);
  await phone.app.refreshAppData({ force: true });
  ben = await phone.server.signIn(BEN);
  tablet = await phone.server.signIn(ADA);
  ids = phone.server.ids;
});
const ignore = () => undefined;
const kept = () => [...device.keyValues.keys()].filter((key) => key.includes('cut-off'));
const syncAll = async () => {
  await phone.goOnline();
  await phone.queue();
  await phone.app.runSyncEngine();
};
const said = async () =>
  (await phone.conflicts()).map((c) => [c.resource_type, c.conflict_type, JSON.stringify(c.localData)]);

test.each([true, false])('T11 ticks and actions in a window (database: %s)', async (has) => {
  device.hasDatabase = has;
  await phone.restart();
  await phone.app.refreshAppData({ force: true });
  device.hasDatabase = true;
  const list = (await ben.get(`/api/checklists?id=${ids.checklists.Trip}`)).body;
  await phone.changes();
  await phone.closePage(() => {
    const { api } = phone.app as any;
    api.updateChecklistProgress?.(ids.checklists.Trip, list.items[0]._id, { done: true })?.catch(ignore);
    api.tickItem?.(ids.checklists.Trip, list.items[0]._id, { done: true })?.catch(ignore);
    api.setItemDone?.(ids.checklists.Trip, list.items[0]._id, true)?.catch(ignore);
    api.updateNote(ids.notes.Plan, { status: 'archived' }).catch(ignore);
  }, false);
  console.log(kept().map((k) => device.keyValues.get(k)!.slice(0, 300)));
  await ben.put('/api/notes', { id: ids.notes.Plan, title: 'Plan B' });
  await syncAll();
  console.log(JSON.stringify(await phone.changes()), await said());
});

test('T12 rights lost', async () => {
  await phone.closePage(() => {
    const { api } = phone.app;
    api
      .updateNote(
        ids.notes.Plan,
        { richContent: 'Mine', baseRevision: 1 },
        { base: { richContent: 'Start' } },
      )
      .catch(ignore);
    api.updateTask({ id: ids.tasks.Roof, assignees: [ids.people[ADA]] }).catch(ignore);
    api.updateTask({ id: ids.tasks.Roof, title: 'Mine' }).catch(ignore);
  }, false);
  const gone = [
    await ben.put('/api/notes', { id: ids.notes.Plan, sharedWith: [] }),
    await ben.put('/api/projects', { id: ids.projects.House, assignees: [] }),
  ];
  console.log(gone.map((x) => x.status));
  await syncAll();
  console.log(
    (await phone.changes()).map((c: any) => JSON.stringify(c.body) + c.status).join('\n'),
    await said(),
    (await phone.queue()).length,
    kept().length,
    (await ben.get('/api/tasks/' + ids.tasks.Roof)).body.title,
  );
});
