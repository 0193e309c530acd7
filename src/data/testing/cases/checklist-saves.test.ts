import { beforeEach, expect, test } from 'vitest';
import type { Checklist, ChecklistItem } from '../../records';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
let phone: Phone;
let list: Checklist;

const items = (...entries: object[]) => entries as ChecklistItem[];
const texts = (checklist: Checklist | undefined) => checklist?.items?.map(({ text }) => text);

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const { api } = phone.app;
  const [home] = await api.getWorkspaces();
  list = await api.createChecklist({ fileName: 'Shop', items: items({ text: 'Milk' }) }, home!._id);
  await phone.app.refreshAppData({ force: true });
});

const milk = () => ({ _id: list.items![0]!._id, text: 'Milk', images: [] });
const eggs = { localKey: 'new-1', text: 'Eggs', color: '#25282D', images: [] };

test('an item whose answer got lost is made once, and later saves and open screens learn its id', async () => {
  const { api } = phone.app;
  const told: unknown[] = [];
  phone.app.subscribeItemIds((id, ids) => told.push([id, ...ids.keys()]));
  const { trouble, calm } = phone.server.control;
  await trouble({ method: 'PUT', path: '/api/checklists', drop: 'after' });
  await api.updateChecklist(list._id, { items: items(milk(), eggs) });
  await api.updateChecklist(list._id, { items: items(milk(), { ...eggs, text: 'Six eggs' }) });
  await calm();
  await phone.app.runSyncEngine();
  phone.goOffline();
  await phone.goOnline();
  await expect.poll(() => phone.queue()).toEqual([]);
  const saved = await api.getChecklist(list._id);
  expect([texts(saved), told]).toEqual([['Milk', 'Six eggs'], [[list._id, 'new-1']]]);
  const bodies = (await phone.changes()).map(({ body }) => JSON.stringify(body));
  expect(bodies.filter((body) => body.includes('localKey'))).toEqual([]);
});

test('a copy that is read while a new item is saved knows its id and revision', async () => {
  const { api, refreshAppData, getAppDataSnapshot } = phone.app;
  await phone.server.control.trouble({ path: '/api/me/app-data', delay: 100, times: 1 });
  const reading = refreshAppData({ force: true });
  await new Promise((resolve) => setTimeout(resolve, 50));
  const saved = await api.updateChecklist(list._id, { items: items(milk(), eggs), baseRevision: list.__v });
  await reading;
  const known = (checklist?: Checklist) => [checklist?.__v, ...checklist!.items!.map(({ _id }) => _id)];
  expect(known(getAppDataSnapshot()?.checklists[0])).toEqual(known(saved));
});

test('after a restart without a connection, items that were made offline have the ids that they got', async () => {
  phone.goOffline();
  await phone.app.api.createChecklist({ fileName: 'Trip', items: items(eggs) }, String(list.workspaceId));
  await phone.server.control.trouble({ path: '/api/me/app-data', status: 500 });
  await phone.goOnline();
  const [trip] = (await phone.app.api.getChecklists()).filter(({ fileName }) => fileName === 'Trip');
  phone.goOffline();
  await phone.restart();
  const stored = await phone.app.hydrateAppDataCache();
  expect(stored!.checklists.find(({ _id }) => _id === trip!._id)?.items).toMatchObject([
    { _id: trip!.items![0]!._id, text: 'Eggs' },
  ]);
});

/** Ada's tablet. The phone isn't notified of its changes. */
async function elsewhere() {
  const tablet = await phone.server.signIn(ADA);
  const present = async () => (await tablet.get(`/api/checklists?id=${list._id}`)).body as Checklist;
  return {
    change: async (edit: (saved: ChecklistItem[]) => object[], fields: object = {}) =>
      tablet.put('/api/checklists', { id: list._id, items: edit((await present()).items!), ...fields }),
    texts: async () => texts(await present()),
  };
}
const add = (text: string) => (saved: ChecklistItem[]) => [...saved, { text }];

test('what two people added is joined unasked, on a list that was opened before a newer copy came', async () => {
  const { api } = phone.app;
  const tablet = await elsewhere();
  await tablet.change(add('Bread'));
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  const saving = { base: { items: items(milk()) } };
  await api.updateChecklist(list._id, { items: items(milk(), eggs), baseRevision: list.__v }, saving);
  await tablet.change(add('Tea'), { fileName: 'Shopping' });
  await phone.goOnline();
  expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
  expect((await tablet.texts())?.sort()).toEqual(['Bread', 'Eggs', 'Milk', 'Tea']);
});

test('a server that always refuses a list is not asked without end, and the save can be given up', async () => {
  phone.goOffline();
  await phone.app.api.updateChecklist(list._id, { items: items(milk(), eggs) });
  const refusal = { status: 409, code: 'REVISION_CONFLICT' };
  await phone.changes();
  await phone.server.control.trouble({ method: 'PUT', path: '/api/checklists', ...refusal });
  await phone.goOnline();
  expect(await phone.changes()).toHaveLength(1);
  await phone.settle('server');
  expect(await phone.conflicts()).toEqual([]);
});

test.each([
  ['local', 'Oat milk'],
  ['server', 'Soy milk'],
] as const)(
  'whoever chooses the %s version of an item keeps what both have done to the others',
  async (resolution, text) => {
    const { api } = phone.app;
    const tablet = await elsewhere();
    phone.goOffline();
    await api.updateChecklist(list._id, { items: items({ ...milk(), text: 'Oat milk' }, eggs) });
    await tablet.change(() => [{ ...milk(), text: 'Soy milk' }, { text: 'Bread' }]);
    await phone.goOnline();
    expect(await phone.conflicts()).toMatchObject([{ fieldConflicts: ['items'] }]);
    const present = await api.getChecklist(list._id);
    await api.updateChecklist(list._id, {
      items: items(...present.items!, { text: 'Tea' }),
      baseRevision: present.__v,
    });
    await phone.settle(resolution);
    expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
    expect((await tablet.texts())?.sort()).toEqual(['Bread', 'Eggs', text, 'Tea'].sort());
  },
);

test('a merge leaves out an item that was removed before anybody knew its id', async () => {
  const { api } = phone.app;
  const { trouble, calm } = phone.server.control;
  await trouble({ method: 'PUT', path: '/api/checklists', drop: 'after' });
  await api.updateChecklist(list._id, { items: items(milk(), eggs) });
  await api.updateChecklist(list._id, { items: items(milk()) });
  phone.goOffline();
  await calm();
  const tablet = await phone.server.signIn(ADA);
  const { body } = await tablet.get(`/api/checklists?id=${list._id}`);
  await tablet.put('/api/checklists', { id: list._id, items: [...body.items, { text: 'Bread' }] });
  await phone.goOnline();
  expect(texts(await api.getChecklist(list._id))).toEqual(['Milk', 'Bread']);
});

test('a save made offline leaves dates and archived items in the stored copy', async () => {
  const { api } = phone.app;
  const dueDate = '2030-05-01T00:00:00.000Z';
  await api.updateChecklist(list._id, { items: items(milk(), { text: 'Old' }) });
  const [first, old] = (await api.getChecklist(list._id)).items!;
  await api.updateChecklistItem(list._id, first!._id, { dueDate });
  await api.updateChecklistItem(list._id, old!._id, { archived: true });
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  const saving = { base: { items: items(milk()) } };
  await api.updateChecklist(
    list._id,
    { items: items({ ...milk(), text: 'Oat milk' }), baseRevision: 1 },
    saving,
  );
  await phone.restart();
  const copy = await phone.app.hydrateAppDataCache();
  expect(copy?.checklists).toMatchObject([
    {
      __v: 1,
      items: [
        { text: 'Oat milk', dueDate },
        { text: 'Old', isArchived: true },
      ],
    },
  ]);
});

test('a new list or note whose place was taken meanwhile can be kept by itself', async () => {
  const { api } = phone.app;
  const task = { title: 'Pack', checklists: [{ fileName: 'Boxes' }], notes: [{ title: 'Rooms' }] };
  const ids = await phone.server.control.plant({ projects: [{ name: 'Move', owner: ADA, tasks: [task] }] });
  const { projectId, taskId, workspaceId } = await api.getChecklist(ids.checklists.Boxes!);
  phone.goOffline();
  await api.createChecklist({ fileName: 'Mine', items: items(eggs), projectId, taskId }, String(workspaceId));
  await api.createNote({ title: 'Mine', projectId, taskId }, String(workspaceId));
  await phone.goOnline();
  for (let left = 2; left > 0; left -= 1) await phone.settle('local');
  const tablet = await phone.server.signIn(ADA);
  const kept = async (path: string) => (await tablet.get(`${path}?access=all`)).body;
  expect(await kept('/api/notes')).toContainEqual(expect.objectContaining({ title: 'Mine', taskId: null }));
  const mine = (await kept('/api/checklists')).find(({ fileName }: Checklist) => fileName === 'Mine');
  expect([texts(mine), mine.taskId]).toEqual([['Eggs'], null]);
});
