import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
const BEN = 'ben@example.org';
let phone: Phone;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: BEN }],
    workspaces: [{ name: 'Mill', members: { [BEN]: 'owner' } }],
  });
  await phone.signIn(ADA);
  workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
});

test('ticks of different items travel side by side, in order with the changes of their checklist', async () => {
  const { api } = phone.app;
  const items = ['Milk', 'Eggs', 'Bread'].map((text) => ({ text }));
  const list = await api.createChecklist({ fileName: 'Shop', items: items as never }, workspaceId);
  const [milk, eggs] = list.items ?? [];
  // Only the first tick is slow.
  const ticks = '/api/checklists/*/items/*/progress';
  await phone.server.control.trouble({ path: ticks, times: 1, delay: 300 });
  const answered: string[] = [];
  const note = (name: string, change: Promise<unknown>) => change.then(() => answered.push(name));
  const rename = (fileName: string) => note(fileName, api.updateChecklist(list._id, { fileName }));
  const tick = (name: string, itemId: string, done: boolean, itemRevision: number) =>
    note(name, api.updateChecklistItemProgress(list._id, itemId, done, 1, itemRevision, 'shared'));
  await Promise.all([
    rename('Shopping'),
    tick('milk', milk!._id, true, 0),
    tick('eggs', eggs!._id, true, 0),
    tick('no milk', milk!._id, false, 1),
    rename('Groceries'),
  ]);
  expect(answered).toEqual(['Shopping', 'eggs', 'milk', 'no milk', 'Groceries']);
});

test('a change whose answer is late does not hide what others have written since', async () => {
  const { api } = phone.app;
  const { _id: id } = await api.createNote({ title: 'List', richContent: '<p>Milk</p>' }, workspaceId);
  const send = device.fetch;
  let deliver = () => {};
  const isDelivered = new Promise<void>((resolve) => {
    deliver = resolve;
  });
  device.fetch = async (url, init) => {
    const answer = await send(url, init);
    if (init.method === 'PUT') await isDelivered;
    return answer;
  };
  const saved = api.updateNote(id, { richContent: '<p>Eggs</p>' });
  await vi.waitFor(async () => expect(await phone.changes()).toMatchObject([{ call: 'PUT /api/notes' }]));
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/notes', { id, richContent: '<p>Bread</p>' });
  const reads = [api.getNote(id), api.getNotes().then(([note]) => note)];
  await vi.waitFor(async () =>
    expect((await phone.server.control.requests()).requests.at(-1)?.method).toBe('GET'),
  );
  deliver();
  await saved;
  expect(await Promise.all(reads)).toMatchObject([
    { richContent: '<p>Bread</p>' },
    { richContent: '<p>Bread</p>' },
  ]);
});

test('a task that was made just before the connection went is there without it', async () => {
  const project = await phone.app.api.createProject('Kitchen', workspaceId);
  await phone.app.refreshAppData({ filter: {}, force: true });
  await phone.app.api.createTask({ projectId: project._id, title: 'Soup' });
  phone.goOffline();
  const tasks = async () => (await phone.app.hydrateAppDataCache({}))?.tasksByProject[project._id];
  expect(await tasks()).toMatchObject([{ title: 'Soup' }]);
  await phone.restart();
  expect(await tasks()).toMatchObject([{ title: 'Soup' }]);
});

test('an upload neither holds up a list nor makes it be read again', async () => {
  const { api } = phone.app;
  await api.createNote({ title: 'List' }, workspaceId);
  const { mark } = await phone.server.control.requests(0);
  await phone.server.control.trouble({ path: '/api/upload', delay: 400 });
  let isUploaded = false;
  const upload = api.uploadImage('data:image/png;base64,iVBORw0KGgo=').finally(() => {
    isUploaded = true;
  });
  await new Promise((resolve) => setTimeout(resolve, 50));
  await phone.app.refreshAppData({ force: true });
  expect(await api.getNotes()).toHaveLength(1);
  expect(isUploaded).toBe(false);
  await upload.catch(() => {});
  const { requests } = await phone.server.control.requests(mark);
  expect(requests.filter(({ method }) => method === 'GET')).toHaveLength(2);
});

test('a refused save that must not be lost becomes a conflict, with the words it was made on', async () => {
  const { api } = phone.app;
  const note = await api.createNote({ title: 'Plan', richContent: '<p>a</p>' }, workspaceId);
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/notes', { id: note._id, richContent: '<p>theirs</p>' });
  const save = (isLeft: boolean) =>
    api.updateNote(
      note._id,
      { richContent: '<p>mine</p>', baseRevision: note.__v },
      { idempotencyKey: 'op:mine', keepAfter: () => isLeft, base: { richContent: '<p>a</p>' } },
    );
  await expect(save(false)).rejects.toMatchObject({
    code: 'REVISION_CONFLICT',
    serverData: { richContent: '<p>theirs</p>' },
  });
  expect(await save(true)).toMatchObject({ richContent: '<p>mine</p>', syncStatus: 'pending' });
  await phone.app.runSyncEngine();
  const keys = (await phone.changes()).slice(-3).map(({ key }) => key);
  expect(keys).toEqual(['op:mine', 'op:mine', 'op:mine']);
  expect(await phone.conflicts()).toMatchObject([
    { fieldConflicts: ['richContent'], baseData: { richContent: '<p>a</p>' } },
  ]);
});

test('a change request that is made again because its answer was lost counts once', async () => {
  const { api } = phone.app;
  const { control } = phone.server;
  const project = await api.createProject('Kitchen', workspaceId);
  const { _id } = await api.createTask({ projectId: project._id, title: 'Soup' });
  const sendBack = (revision: number) =>
    api.reviewTask(_id, { action: 'request_changes', note: 'Salt', revision });
  await control.trouble({ path: `/api/tasks/${_id}/review`, times: 1, drop: 'after' });
  await expect(sendBack(0)).rejects.toThrow();
  expect((await sendBack(0)).revisionCount).toBe(1);
  // The same note in the next round of review is a new request.
  expect((await sendBack(1)).revisionCount).toBe(2);
});

test('a team that was deleted can be made again, though its first answer was lost', async () => {
  const { api } = phone.app;
  const { _id: bakery } = await api.createWorkspace({ name: 'Bakery' });
  const teams = async () => (await api.getWorkspaceTeams(String(bakery))).teams;
  const make = () => api.createWorkspaceTeam(String(bakery), { name: 'Ovens' });
  await phone.server.control.trouble({
    path: '/api/workspaces/*/teams',
    method: 'POST',
    times: 1,
    drop: 'after',
  });
  await expect(make()).rejects.toThrow();
  const [made] = await teams();
  await api.deleteWorkspaceTeam(String(bakery), String(made?.id));
  await make();
  expect(await teams()).toHaveLength(1);
});

test('an invitation that is declined again because the answer was lost counts as declined', async () => {
  const { api } = phone.app;
  const host = await phone.server.signIn(BEN);
  const path = `/api/workspaces/${phone.server.ids.workspaces.Mill}/invitations`;
  await host.post(path, { email: ADA, role: 'member' });
  const [invitation] = await api.getMyWorkspaceInvitations();
  const decline = () => api.respondToWorkspaceInvitation(String(invitation!._id), 'decline');
  await phone.server.control.trouble({ path: '/api/me/workspace-invitations', times: 1, drop: 'after' });
  await expect(decline()).rejects.toThrow();
  expect(await decline()).toMatchObject({ status: 'declined' });
});

test.each(['archiveTask', 'deleteTask'] as const)(
  '%s takes what is below the task out of the copies of this device too',
  async (remove) => {
    const subtasks = [{ title: 'Tiles', subtasks: [{ title: 'Nails' }] }];
    const tasks = [{ title: 'Roof', subtasks }, { title: 'Door' }];
    const ids = await phone.server.control.plant({ projects: [{ name: 'House', owner: ADA, tasks }] });
    await phone.app.refreshAppData({ force: true });
    await phone.app.api[remove](ids.tasks.Roof!);
    phone.goOffline();
    await phone.restart();
    const copy = await phone.app.hydrateAppDataCache({}, { allowStale: true });
    expect(Object.values(copy!.tasksByProject).flat()).toMatchObject([{ title: 'Door' }]);
  },
);

test('reminders are read again once after what may end or bring back some, and after nothing else', async () => {
  const { api } = phone.app;
  const { subscribeReminderChanges } = await import('../../resource-caches');
  let count = 0;
  const stop = subscribeReminderChanges(() => {
    count += 1;
  });
  const since = () => {
    const seen = count;
    count = 0;
    return seen;
  };
  const project = await api.createProject('House', workspaceId);
  const make = (title: string) =>
    api.createTask({ projectId: project._id, parentId: null, title, assignees: [] });
  const [roof, ...others] = [await make('Roof'), await make('Door'), await make('Wall')];
  const note = await api.createNote({ title: 'Plan' }, workspaceId);
  await api.updateNote(note._id, { title: 'Plans' });
  expect(since()).toBe(0);
  await api.deleteTask(roof!._id);
  expect(since()).toBe(1);
  await api.bulkResources(others.map(({ _id }) => ({ resourceType: 'task', id: _id, action: 'delete' })));
  expect(since()).toBe(1);
  phone.goOffline();
  await api.deleteNote(note._id);
  expect(since()).toBe(0);
  await phone.goOnline();
  expect(since()).toBe(1);
  await api.restoreNote(note._id);
  expect(since()).toBe(1);
  stop();
});
