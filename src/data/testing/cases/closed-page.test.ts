import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import type { Note } from '../../records';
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
/** The note as lists on this device show it. */
const shown = async () => {
  const copy = await phone.app.hydrateAppDataCache({}, { allowStale: true });
  return copy!.notes.find(({ _id }) => _id === plan);
};
const task = async () => (await tablet.get(`/api/tasks/${roof}`)).body;
const write = (richContent: string, before: string, baseRevision = 1) =>
  phone.app.api.updateNote(plan, { richContent, baseRevision }, { base: { richContent: before } });
const syncAll = async () => {
  await phone.goOnline();
  await phone.queue();
  await phone.app.runSyncEngine();
};
/** Closes both windows of a browser without a connection: the first one has queued a text, the second one kept one. */
const writeInTwoWindows = async (first: string, second: string) => {
  phone.goOffline();
  await write(first, 'Start');
  device.hasDatabase = false;
  await phone.restart();
  await phone.goOnline();
  device.hasDatabase = true;
  await phone.closePage(() => {
    write(second, 'Start').catch(ignore);
    // Only the next start finds out.
    device.network = { connected: false, reachable: false };
  }, false);
  await phone.queue();
};

test.each([true, false])(
  'what is done just before a browser page closes is there once, in its order (the server heard of it: %s)',
  async (isHeard) => {
    const projectId = phone.server.ids.projects.House!;
    const ada = phone.server.ids.people[ADA]!;
    await phone.closePage(() => {
      const { api } = phone.app;
      api.updateTask({ id: roof, title: 'New roof', status: 'done' }).catch(ignore);
      api.updateTask({ id: roof, status: 'todo' }).catch(ignore);
      api.updateTask({ id: roof, assignees: [ada] }).catch(ignore);
      api.createTask({ projectId, title: 'Walls' }).catch(ignore);
      api.createTask({ projectId, title: 'Walls' }).catch(ignore);
    }, isHeard);
    await syncAll();
    const tasks = (await tablet.get(`/api/tasks?projectId=${projectId}`)).body;
    const shown = tasks.map(({ title, status }: Record<string, string>) => `${title} ${status}`);
    expect(shown.toSorted()).toEqual(['New roof todo', 'Walls todo', 'Walls todo']);
    expect((await task()).assignees).toHaveLength(1);
    expect([await phone.queue(), kept()]).toEqual([[], []]);
  },
);

test('a workspace on its way as a browser page closes is there once, though it is sent again', async () => {
  await phone.closePage(() => void phone.app.api.createWorkspace({ name: 'Bakery' }).catch(ignore));
  await (await import('../../unsent')).prepareUnsent();
  const names = async () =>
    (await phone.app.api.getWorkspaces()).map(({ name }) => name).filter((name) => name === 'Bakery');
  expect(await names()).toHaveLength(1);
  await phone.app.api.createWorkspace({ name: 'Bakery' });
  expect(await names()).toHaveLength(1);
  await phone.app.api.createWorkspace({ name: 'Bakery' });
  expect(await names()).toHaveLength(2);
});

test('once the field was emptied, the name of a workspace on its way as a page closed means another one', async () => {
  await phone.closePage(() => void phone.app.api.createWorkspace({ name: 'Bakery' }).catch(ignore));
  await (await import('../../unsent')).prepareUnsent();
  phone.app.api.forgetTypedWorkspace();
  await phone.app.api.createWorkspace({ name: 'Bakery' });
  const names = (await phone.app.api.getWorkspaces()).map(({ name }) => name);
  expect(names.filter((name) => name === 'Bakery')).toHaveLength(2);
});

test.each([
  ['keeps its name', {}, 'Menu'],
  ['has none if the title was emptied', { title: '' }, 'Not'],
])('the copy of a note that this device had not stored %s', async (_, fields, name) => {
  const { _id: id } = (await tablet.post('/api/notes', { title: 'Menu', richContent: 'Start' })).body;
  phone.goOffline();
  await phone.app.api.updateNote(
    id,
    { ...fields, richContent: 'Mine', baseRevision: 1 },
    { base: { richContent: 'Start' } },
  );
  await tablet.put('/api/notes', { id, richContent: 'Theirs' });
  await phone.goOnline();
  await phone.settle('copy');
  const notes = (await tablet.get('/api/notes')).body;
  const copy = { title: `${name} (yerel kopya)`, richContent: 'Mine' };
  expect(notes).toContainEqual(expect.objectContaining(copy));
});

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

test('a title that is saved with words of a disputed text outlives a closed page', async () => {
  phone.goOffline();
  await write('Mine', 'Start');
  await tablet.put('/api/notes', { id: plan, richContent: 'Theirs' });
  await phone.goOnline();
  const fields = { title: 'New plan', richContent: 'Mine and more', baseRevision: 1 };
  await phone.closePage(async () => {
    const saved = phone.app.api.updateNote(plan, fields, { base: { title: 'Plan', richContent: 'Mine' } });
    saved.catch(ignore);
    // The words have joined the disputed text by then.
    await vi.waitFor(async () =>
      expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Mine and more' } }]),
    );
  }, false);
  await syncAll();
  expect(await note()).toMatchObject({ title: 'New plan', richContent: 'Theirs' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Mine and more' } }]);
});

test.each([
  ['note', 'richContent', note, (text: string) => write(text, 'Start')],
  ['task', 'title', task, (title: string) => phone.app.api.updateTask({ id: roof, title })],
] as const)(
  'a %s that a full device takes only later replaces nothing that was written since',
  async (_, field, onServer, save) => {
    device.refusesWrite = () => true;
    await phone.closePage(() => void save('OLD').catch(ignore), false);
    await phone.queue();
    device.refusesWrite = null;
    await save('NEW');
    await phone.restart();
    await syncAll();
    expect(await onServer()).toMatchObject({ [field]: 'NEW' });
    expect(await phone.conflicts()).toMatchObject([{ localData: { [field]: 'OLD' } }]);
    expect(kept()).toEqual([]);
    await phone.settle('local');
    expect(await onServer()).toMatchObject({ [field]: 'OLD' });
  },
);

test('what an earlier version kept as its page closed arrives too', async () => {
  const body = { id: plan, richContent: 'Start and more', baseRevision: 1 };
  const change = { path: '/api/notes', method: 'PUT', body, key: 'op:01a2bdee-0000-7000-8000-000000000000' };
  const entry = { userId: phone.server.ids.people[ADA], change };
  device.keyValues.set('vemra:cut-off:v1', JSON.stringify({ [change.key]: entry }));
  await phone.restart();
  await syncAll();
  expect([(await note()).richContent, kept()]).toEqual(['Start and more', []]);
});

test('nobody gets the queue before what was cut off is in it', async () => {
  let isFull = true;
  device.refusesWrite = () => isFull;
  await phone.closePage(() => void write('Start and more', 'Start').catch(ignore), false);
  setTimeout(() => {
    isFull = false;
  }, 100);
  const reads = [0, 20].map(async (wait) => {
    await new Promise((resolve) => setTimeout(resolve, wait));
    return (await phone.app.api.getNote(plan)).richContent;
  });
  expect(await Promise.all(reads)).toEqual(['Start and more', 'Start and more']);
});

test('a kept change that could not be removed leaves at the next start, which waits for nothing', async () => {
  phone.goOffline();
  // The second change joins the first one in the queue.
  await write('Start and', 'Start');
  await new Promise(setImmediate);
  device.setAppState('background');
  const remove = vi.spyOn(device.keyValues, 'delete').mockImplementation(() => {
    throw new Error('disk I/O error');
  });
  await write('Start and more', 'Start and');
  await vi.waitFor(() => expect(remove).toHaveBeenCalled());
  remove.mockRestore();
  device.setAppState('active');
  await write('Start and more words', 'Start and more');
  await syncAll();
  expect(kept()).toHaveLength(1);
  await phone.restart();
  const isWriting = vi.fn(() => false);
  device.refusesWrite = isWriting;
  expect([await phone.queue(), kept()]).toEqual([[], []]);
  expect(isWriting).not.toHaveBeenCalled();
});

test('what the server has is never sent again, and leaves no text in the queue', async () => {
  phone.goOffline();
  const remove = vi.spyOn(device.keyValues, 'delete').mockReturnValue(false);
  await write('Start and', 'Start');
  // Joins the first change.
  await write('Start and more', 'Start and');
  await syncAll();
  remove.mockRestore();
  expect(kept()).toHaveLength(2);
  const [sent] = await phone.changes();
  expect(sent!.body.clientOperationId).toMatch(/^op:\S+$/);
  await phone.restart();
  await syncAll();
  expect([await phone.changes(), await phone.conflicts(), kept()]).toEqual([[], [], []]);
  const { emptyFinished } = await import('../../offline/ledger/rows');
  await emptyFinished(String(phone.server.ids.people[ADA]));
  const rows = device.databases.get('vemra-cache.db')!.prepare('SELECT * FROM offline_operations').all();
  expect(rows).toHaveLength(1);
  expect(JSON.stringify(rows)).not.toContain('Start');
});

test('a change of a second window, taken over while that window lives on, replaces nothing written there since', async () => {
  device.hasDatabase = false;
  await phone.restart();
  await phone.changes();
  await phone.app.api.updateTask({ id: roof, title: 'First' });
  const [first] = await phone.changes();
  const window = { token: await phone.app.getToken(), name: first!.body.window };
  device.hasDatabase = true;
  await phone.closePage(() => void phone.app.api.updateTask({ id: roof, title: 'OLD' }).catch(ignore), false);
  phone.goOffline();
  await phone.queue();
  const headers = { Authorization: `Bearer ${window.token}`, 'Content-Type': 'application/json' };
  const body = JSON.stringify({ id: roof, title: 'NEW', window: window.name });
  await phone.server.app.request('/api/tasks', { method: 'PUT', headers, body });
  await syncAll();
  expect(await task()).toMatchObject({ title: 'NEW' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { title: 'OLD' } }]);
});

test('what a second window keeps is taken only once that window has ended, without a restart', async () => {
  device.hasDatabase = false;
  await phone.restart();
  device.hasDatabase = true;
  device.isWindowOpen = () => true;
  await phone.closePage(() => void write('Start and more', 'Start').catch(ignore), false);
  await syncAll();
  expect([kept().length, (await note()).richContent]).toEqual([1, 'Start']);
  device.endOtherWindow();
  await expect.poll(async () => (await note()).richContent).toBe('Start and more');
  expect(kept()).toEqual([]);
});

test('words of a second window replace none that waited in the first one, unseen', async () => {
  await writeInTwoWindows('One', 'Two');
  await syncAll();
  expect(await note()).toMatchObject({ richContent: 'One' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Two' } }]);
  // Once they are chosen, they show before the server has them.
  await phone.server.control.trouble({ path: '/api/notes', method: 'PUT', status: 503 });
  await phone.settle('local');
  expect(await phone.app.api.getNote(plan)).toMatchObject({ richContent: 'Two' });
});

test('a key-value store that fails at the start stops no change', async () => {
  const read = vi.spyOn(device.keyValues, 'keys');
  await phone.closePage(() => {
    void write('Start and more', 'Start').catch(ignore);
    read.mockImplementation(() => {
      throw new Error('disk I/O error');
    });
  }, false);
  await phone.app.api.updateTask({ id: roof, title: 'New roof' });
  read.mockRestore();
  await phone.restart();
  await syncAll();
  expect([(await task()).title, (await note()).richContent]).toEqual(['New roof', 'Start and more']);
});

test.each([
  ['ends there', 1],
  ['comes back', 0],
])('a note begun before the app is left is made by the next start if the app %s, once', async (_, made) => {
  const key = 'op:01a2bdee-0000-7000-8000-000000000000';
  const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  const fields = { title: 'Jam', richContent: 'Plums' };
  const jams = async () => (await tablet.get('/api/notes')).body.filter(({ title }: Note) => title === 'Jam');
  await phone.closePage(async () => {
    if (!made) device.setAppState('background');
    void phone.app.api.backUpNote(key, fields, workspaceId);
    await new Promise(setImmediate);
    if (!made) device.setAppState('active');
  });
  await syncAll();
  expect([(await jams()).length, await phone.conflicts()]).toEqual([made, []]);
  // Another tab may have it too.
  await phone.app.api.createNote(fields, workspaceId, { idempotencyKey: key });
  expect([(await jams()).length, kept()]).toEqual([1, []]);
});

test.each([
  ['first', true],
  ['second', false],
])(
  'what a closed %s tab wrote in a note that another one has made waits for a choice',
  async (_, isFirst) => {
    const key = 'op:01a2bdee-0000-7000-8000-000000000000';
    const workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
    const made = await phone.app.api.createNote({ richContent: 'Plums' }, workspaceId, {
      idempotencyKey: key,
    });
    device.hasDatabase = isFirst;
    await phone.restart();
    await phone.app.refreshAppData();
    device.hasDatabase = true;
    await phone.closePage(() => void phone.app.api.backUpNote(key, { richContent: 'Figs' }, workspaceId));
    await syncAll();
    const text = async () => (await tablet.get(`/api/notes?id=${made._id}`)).body.richContent;
    expect([await text(), (await phone.conflicts()).length]).toEqual(['Plums', 1]);
    await phone.settle('local');
    expect(await text()).toBe('Figs');
  },
);

test('the last of three texts that wait behind each other replaces nothing unseen', async () => {
  phone.goOffline();
  await write('One', 'Start');
  // The app ends just after this was typed.
  const saving = { base: { richContent: 'One' }, idempotencyKey: 'op:01a2bdee-0000-7000-8000-000000000000' };
  await phone.app.api.updateNote(plan, { richContent: 'Two' }, { ...saving, onlyBackUp: true });
  await phone.restart();
  await tablet.put('/api/notes', { id: plan, richContent: 'Theirs' });
  // The screen still shows what waits, though revision 2 has been read.
  await write('Three', 'Two', 2);
  await syncAll();
  expect(await note()).toMatchObject({ richContent: 'Theirs' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Three' } }]);
});

test('words of a second window hide none of the first one, whose next change would replace them', async () => {
  await writeInTwoWindows('One', 'Two');
  const text = (await shown())!.richContent!;
  await write(`${text} more`, text);
  await syncAll();
  expect(await note()).toMatchObject({ richContent: 'One more' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Two' } }]);
});

test('with two open questions about a note, words written on one of its texts join that one', async () => {
  await writeInTwoWindows('Mine', 'Tab');
  await tablet.put('/api/notes', { id: plan, richContent: 'Theirs' });
  await syncAll();
  await write('Mine and more', 'Mine', 2);
  expect(await note()).toMatchObject({ richContent: 'Theirs' });
  const texts = (await phone.conflicts()).map(({ localData }) => localData.richContent);
  expect(texts.toSorted()).toEqual(['Mine and more', 'Tab']);
});

test('what is written on chosen words of a second window replaces none that others have written since', async () => {
  await writeInTwoWindows('One', 'Two');
  await syncAll();
  phone.goOffline();
  await phone.settle('local');
  await tablet.put('/api/notes', { id: plan, richContent: 'Theirs' });
  // The screen still shows what waits, though revision 3 has been read.
  await write('Two and more', 'Two', 3);
  await syncAll();
  expect(await note()).toMatchObject({ richContent: 'Theirs' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Two and more' } }]);
});

test('words of a second window that were chosen in an earlier version, which marked them, show and arrive', async () => {
  await writeInTwoWindows('One', 'Two');
  await syncAll();
  phone.goOffline();
  await phone.settle('local');
  const database = device.databases.get('vemra-cache.db')!;
  // The restart takes back what is in an open transaction.
  await vi.waitFor(() => expect(database.isTransaction).toBe(false));
  database.exec(`UPDATE offline_operations SET payload_json = json_set(payload_json, '$.isChosen', json('true'),
    '$.window', 'op:01a2bdee-0000-7000-8000-000000000000') WHERE status = 'pending'`);
  await phone.restart();
  expect(await shown()).toMatchObject({ richContent: 'Two' });
  expect(await shown()).not.toHaveProperty('isChosen');
  await phone.changes();
  await phone.goOnline();
  const [sent] = await phone.changes();
  expect(sent!.body).not.toHaveProperty('isChosen');
  expect([(await note()).richContent, await phone.conflicts()]).toEqual(['Two', []]);
});

test('chosen words of a second window replace none that were written in the first one since the question', async () => {
  await writeInTwoWindows('One', 'Two');
  await syncAll();
  await write('One more', 'One', 2);
  await phone.settle('local');
  expect(await note()).toMatchObject({ richContent: 'One more' });
  expect(await phone.conflicts()).toMatchObject([{ localData: { richContent: 'Two' } }]);
});
