import { setTimeout as wait } from 'node:timers/promises';
import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../testing/phone';

const ADA = 'ada@example.org';
let phone: Phone;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: 'bo@example.org' }],
    projects: [{ name: 'House', owner: ADA, tasks: [{ title: 'Roof' }] }],
    notes: [
      { title: 'List', owner: ADA },
      { title: 'Old', owner: ADA, isArchived: true },
    ],
  });
  await phone.signIn(ADA);
});

/** The statuses of the server's answers to reads of all content. */
const answers = async () =>
  (await phone.server.control.requests()).requests
    .filter(({ path }) => path.startsWith('/api/me/app-data'))
    .map(({ status }) => status);
const reads = async () => (await answers()).length;

/** When the copy of everything was last stored as a whole. */
const snapshot = () =>
  [...device.databases.values()][0]!
    .prepare("SELECT fetched_at FROM cache_snapshots WHERE scope_key = 'access:all' AND completed = 1")
    .get()?.fetched_at;

test('a burst of refreshes is one read, and a fresh copy needs none until something changes', async () => {
  const { api, refreshAppData } = phone.app;
  await Promise.all([refreshAppData({ dataType: 'projects' }), refreshAppData({ dataType: 'projects' })]);
  expect(await reads()).toBe(1);
  const copy = await refreshAppData({ dataType: 'projects' });
  expect([await reads(), copy?.notes.length]).toEqual([1, 1]);
  await api.updateProject(copy!.projects[0]!._id, 'Home');
  expect(await phone.app.hydrateAppDataCache()).toBeNull();
  expect(await phone.app.hydrateAppDataCache({}, { allowStale: true })).toMatchObject({
    projects: [{ name: 'Home' }],
  });
  expect(await refreshAppData({ dataType: 'projects' })).toMatchObject({ projects: [{ name: 'Home' }] });
});

test('the stored copy opens without a connection, with the changes made since', async () => {
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  const { projects, notes, tasksByProject } = (await phone.app.hydrateAppDataCache())!;
  const [task] = tasksByProject[projects[0]!._id]!;
  await phone.app.api.updateTask({ id: task!._id, title: 'New roof' });
  await phone.app.api.updateNote(notes[0]!._id, { status: 'archived' });
  await phone.restart();
  const copy = await phone.app.hydrateAppDataCache();
  expect(copy?.tasksByProject[projects[0]!._id]).toMatchObject([{ title: 'New roof', status: 'todo' }]);
  expect([copy?.notes, copy?.archivedNotes.map(({ title }) => title)]).toEqual([[], ['List', 'Old']]);
});

test('a full phone still shows what the server has', async () => {
  device.refusesWrite = () => true;
  expect(await phone.app.refreshAppData()).toMatchObject({ projects: [{ name: 'House' }] });
});

test('a database that does not open is not tried without end', async () => {
  const open = vi.spyOn(device, 'openDatabase');
  for (let time = 0; time < 100; time += 1)
    open.mockImplementationOnce(() => {
      throw new Error('disk I/O error');
    });
  await phone.restart();
  expect(await phone.app.refreshAppData()).toMatchObject({ projects: [{ name: 'House' }] });
  await wait(100);
  expect(open.mock.calls.length).toBeLessThan(100);
  open.mockRestore();
});

test('once the clock was put back, a fresh copy is old, and the next one counts', async () => {
  const { api, hydrateAppDataCache, refreshAppData } = phone.app;
  const { projects, notes } = (await refreshAppData())!;
  await api.updateNote(notes[0]!._id, { title: 'Plan' });
  await refreshAppData();
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/projects', { id: projects[0]!._id, name: 'Home' });
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 10_800_000 });
  const copies = [await refreshAppData(), await hydrateAppDataCache()];
  vi.useRealTimers();
  expect(copies).toMatchObject(Array(2).fill({ projects: [{ name: 'Home' }] }));
});

test('a copy that could not be read once is there at the next look', async () => {
  await phone.app.refreshAppData({ force: true });
  await expect.poll(snapshot).toBeDefined();
  phone.goOffline();
  await phone.restart();
  await phone.app.getUser();
  device.pause = () => Promise.reject(new Error('disk I/O error'));
  expect(await phone.app.hydrateAppDataCache()).toBeNull();
  device.pause = null;
  expect(await phone.app.hydrateAppDataCache()).toMatchObject({ notes: [{ title: 'List' }] });
});

test('neither an error in place of the data nor the data of somebody else replaces a copy', async () => {
  const { app, server } = phone;
  const { projects } = (await app.refreshAppData({ force: true }))!;
  phone.goOffline();
  await app.api.createProject('Garden', String(projects[0]!.workspaceId));
  const copy = await app.hydrateAppDataCache();
  await server.control.trouble({ method: 'POST', path: '/api/projects', status: 500 });
  await phone.goOnline();
  const bo = (await (await server.signIn('bo@example.org')).get('/api/me/app-data')).body;
  const send = device.fetch;
  for (const answer of [{}, { error: 'Busy' }, bo]) {
    device.fetch = async (url, init) =>
      url.includes('/api/me/app-data') ? Response.json(answer) : send(url, init);
    await expect(app.refreshAppData({ force: true })).rejects.toThrow('beklenmeyen');
    expect(await app.hydrateAppDataCache({}, { allowStale: true })).toEqual(copy);
  }
});

test("the calendar's reading brings the reminders, which other readings leave in the copy", async () => {
  const { app, server } = phone;
  const list = (await app.refreshAppData({ force: true }))!.notes[0]!;
  await server.control.plant({ reminders: [{ title: 'Shop', owner: ADA, at: '2026-03-05T12:00:00.000Z' }] });
  phone.goOffline();
  await app.api.updateNote(list._id, { title: 'Seeds' });
  await server.control.trouble({ path: '/api/notes', status: 500 });
  await phone.goOnline();
  expect(await phone.queue()).toHaveLength(1);
  const expected = { notes: [{ title: 'Seeds' }], reminders: [{ title: 'Shop' }] };
  expect(await app.refreshAppData({ dataType: 'calendar' })).toMatchObject(expected);
  expect(await app.refreshAppData({ force: true })).toMatchObject(expected);
});

test('without a connection a workspace shows its part of everything', async () => {
  const { api, refreshAppData } = phone.app;
  const workspaceId = String((await api.getWorkspaces())[0]!._id);
  await refreshAppData({ force: true });
  phone.goOffline();
  const part = await phone.app.hydrateAppDataCache({ workspaceId });
  expect(part).toMatchObject({ projects: [{ name: 'House' }], notes: [{ title: 'List' }] });
  expect(Object.values(part!.tasksByProject).flat()).toMatchObject([{ title: 'Roof' }]);
  expect(await phone.app.hydrateAppDataCache({ workspaceId: 'another' })).toMatchObject({ projects: [] });
});

test('a bulk change shows in every list, though the reading after it fails', async () => {
  const { app, server } = phone;
  const { projects, notes } = (await app.refreshAppData({ force: true }))!;
  await server.control.trouble({ path: '/api/me/app-data', status: 500 });
  await app.api.bulkResources([
    { resourceType: 'project', id: projects[0]!._id, action: 'archive' },
    { resourceType: 'note', id: notes[0]!._id, action: 'trash' },
  ]);
  expect(await app.hydrateAppDataCache({}, { allowStale: true })).toMatchObject({
    projects: [],
    archivedProjects: [{ name: 'House' }],
    notes: [],
    trashNotes: [{ title: 'List', isDeleted: true }],
  });
});

test('a change that is still on its way shows in what is read meanwhile', async () => {
  const { api, refreshAppData } = phone.app;
  const [project] = (await refreshAppData({ force: true }))!.projects;
  await phone.server.control.trouble({ path: '/api/projects', times: 1, delay: 40 });
  const edit = api.updateProject(project!._id, 'Home');
  await expect.poll(async () => (await phone.changes()).length).toBeGreaterThan(0);
  expect((await api.getProject(project!._id)).name).toBe('Home');
  await edit;
});

test('screens change every cached scope that holds a record', async () => {
  const { app } = phone;
  await app.refreshAppData({ force: true });
  const workspaceId = String((await app.api.getWorkspaces())[0]!._id);
  const copy = await app.refreshAppData({ force: true, filter: { workspaceId } });
  const note = copy!.notes[0]!;
  app.upsertCachedEntity('note', { _id: note._id, title: 'Shopping' });
  app.upsertCachedEntity('note', { _id: 'new', title: 'Here', workspaceId, createdAt: note.createdAt });
  const titles = async (filter: object) =>
    (await app.hydrateAppDataCache(filter))?.notes.map(({ title }) => title);
  expect(await titles({ workspaceId })).toEqual(['Here', 'Shopping']);
  expect(await titles({})).toEqual(['Shopping']);
  app.removeCachedEntity('note', note._id);
  expect([await titles({ workspaceId }), await titles({})]).toEqual([['Here'], []]);
  expect(app.findCachedEntity('note', 'new')).toBeNull();
});

test('an answer that says the same is neither drawn nor stored anew, unless storage has lost its copy', async () => {
  const { refreshAppData, subscribeAppDataCache, api, hydrateAppDataCache } = phone.app;
  const first = await refreshAppData({ force: true });
  await expect.poll(snapshot).toBeDefined();
  const storedAt = snapshot();
  const drawn: unknown[] = [];
  subscribeAppDataCache((data) => drawn.push(data));
  expect(await refreshAppData({ force: true })).toBe(first);
  await refreshAppData({ force: true });
  expect([drawn.length, snapshot()]).toEqual([0, storedAt]);
  expect((await hydrateAppDataCache())!._syncedAt).toBeGreaterThan(first!._syncedAt!);

  await phone.server.control.trouble({ path: '/api/projects', times: 1, status: 403 });
  await expect(api.getProjects()).rejects.toThrow();
  expect(snapshot()).toBeUndefined();
  await refreshAppData({ force: true });
  await expect.poll(snapshot).toBeDefined();

  // What hasn't changed stays the same object.
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/projects', { id: first!.projects[0]!._id, name: 'Home' });
  const later = await refreshAppData({ force: true });
  expect([later!.projects[0]!.name, drawn.length]).toEqual(['Home', 1]);
  expect(later!.notes).toBe(first!.notes);
});

test('a look with nothing new brings no data, also after a project and a note were opened', async () => {
  const { api, ...app } = phone.app;
  const { projects, notes } = (await app.refreshAppData({ force: true }))!;
  const projectId = projects[0]!._id;
  app.patchCachedProjectTasks(projectId, await api.getTasks(projectId));
  app.upsertCachedEntity('note', await api.getNote(notes[0]!._id));
  const at = Date.now();
  const copy = await app.refreshAppData({ force: true });
  expect(copy?.notes).toBe(notes);
  expect((await app.hydrateAppDataCache())!._validatedAt!.notes).toBeGreaterThanOrEqual(at);
  await app.refreshAppData({ force: true, dataType: 'calendar' });
  await app.refreshAppData({ force: true, dataType: 'calendar' });
  expect(await answers()).toEqual([200, 304, 200, 304]);
});

test("a note's new text leaves the newer name alone that its project lists", async () => {
  const { api, refreshAppData, patchCachedProjectTasks, hydrateAppDataCache } = phone.app;
  const { tasksByProject, notes } = (await refreshAppData({ force: true }))!;
  const [projectId, [task]] = Object.entries(tasksByProject)[0]!;
  const place = { projectId, taskId: task!._id, workspaceId: notes[0]!.workspaceId };
  const { _id: id } = await api.createNote({ title: 'Plan', ...place });
  await refreshAppData({ force: true });
  await (await phone.server.signIn(ADA)).put('/api/notes', { id, title: 'Theirs' });
  patchCachedProjectTasks(projectId, await api.getTasks(projectId));
  phone.goOffline();
  await api.updateNote(id, { richContent: 'Bricks' });
  const copy = await hydrateAppDataCache();
  expect(copy!.tasksByProject[projectId]![0]!.linkedNotes).toMatchObject([{ title: 'Theirs' }]);
});

test('a change that is answered during a look with nothing new shows', async () => {
  const { api, refreshAppData, hydrateAppDataCache } = phone.app;
  const [note] = (await refreshAppData({ force: true }))!.notes;
  const send = device.fetch;
  device.fetch = async (url, init) => {
    const response = await send(url, init);
    if (response.status === 304) await api.createNote({ title: 'New', workspaceId: note!.workspaceId });
    return response;
  };
  await refreshAppData({ force: true });
  expect((await hydrateAppDataCache())!.notes.map(({ title }) => title)).toContain('New');
  expect(await answers()).toEqual([200, 304, 200]);
});

test('a task that leaves the archive is in its project again, also in what is read meanwhile', async () => {
  const { api, refreshAppData, hydrateAppDataCache } = phone.app;
  const [projectId, tasks] = Object.entries((await refreshAppData({ force: true }))!.tasksByProject)[0]!;
  const id = tasks[0]!._id;
  await api.archiveTask(id);
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/tasks', { id, title: 'New roof' });
  const send = device.fetch;
  device.fetch = async (url, init) => {
    const response = await send(url, init);
    if (url.includes('/api/me/app-data')) await api.unarchiveTask(id);
    return response;
  };
  await refreshAppData({ force: true });
  expect((await hydrateAppDataCache({}, { allowStale: true }))!.tasksByProject[projectId]).toMatchObject([
    { title: 'New roof' },
  ]);
});

test('a change whose answer got lost does not wait for ever', async () => {
  const { app, server } = phone;
  const [note] = (await app.refreshAppData({ force: true }))!.notes;
  await server.control.trouble({ path: '/api/notes', drop: 'after' });
  await app.api.updateNote(note!._id, { title: 'Seeds' });
  const look = async () => (await app.refreshAppData({ force: true }))!.notes[0];
  expect(await look()).toMatchObject({ title: 'Seeds', syncStatus: 'pending' });
  await server.control.calm();
  // Ten minutes later, the next try of the change is due.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 600_000 });
  await phone.goOnline();
  const shown = await look();
  vi.useRealTimers();
  expect([await phone.queue(), shown!.syncStatus]).toEqual([[], undefined]);
});

test('what waits shows at the next look, though the queue could not be read at first', async () => {
  const [note] = (await phone.app.refreshAppData({ force: true }))!.notes;
  phone.goOffline();
  await phone.app.api.updateNote(note!._id, { title: 'Seeds' });
  await phone.server.control.trouble({ path: '/api/notes', status: 500 });
  await phone.restart();
  await phone.app.getUser();
  const title = async () => (await phone.app.refreshAppData({ force: true }))!.notes[0]!.title;
  device.pause = async () => {
    if (new Error().stack?.includes('platform/storage/')) throw new Error('disk I/O error');
  };
  device.setNetwork({ connected: true, reachable: true });
  expect(await title()).toBe('List');
  device.pause = null;
  expect(await title()).toBe('Seeds');
});

test('after refused changes, the app opens without a connection with all that one may still see', async () => {
  const owner = await phone.server.signIn('bo@example.org');
  const share = async (title: string) => {
    const { body } = await owner.post('/api/notes', { title, sharedWith: [phone.server.ids.people[ADA]] });
    return body._id;
  };
  const ids = [await share('Seen'), await share('Hidden')];
  await phone.app.refreshAppData({ force: true });
  await owner.put('/api/notes', { id: ids[1], sharedWith: [] });
  const before = await reads();
  const refused = await Promise.allSettled(ids.map((id) => phone.app.api.deleteNote(id)));
  expect(refused).toMatchObject(Array(2).fill({ reason: { status: 403 } }));
  await expect.poll(snapshot).toBeDefined();
  expect(await reads()).toBe(before + 1);

  await phone.restart();
  phone.goOffline();
  const copy = await phone.app.hydrateAppDataCache();
  expect(copy?.notes.map(({ title }) => title).sort()).toEqual(['List', 'Seen']);

  // A refused read of all content deletes the copies too, but leads to no other.
  await phone.goOnline();
  await phone.server.control.trouble({ path: '/api/me/app-data', status: 403 });
  const known = await reads();
  await phone.app.api.deleteNote(ids[0]).catch(() => {});
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(await reads()).toBe(known + 1);
});

test('after a look at something that was taken away, the app opens without a connection with the rest', async () => {
  const owner = await phone.server.signIn('bo@example.org');
  const sharedWith = [phone.server.ids.people[ADA]];
  const { body } = await owner.post('/api/notes', { title: 'Hidden', sharedWith });
  await phone.app.refreshAppData({ force: true });
  await owner.put('/api/notes', { id: body._id, sharedWith: [] });
  for (let look = 1; look <= 2; look += 1) {
    await expect(phone.app.api.getNote(body._id)).rejects.toMatchObject({ status: 403 });
    await expect.poll(snapshot).toBeDefined();
  }

  await phone.restart();
  phone.goOffline();
  expect((await phone.app.hydrateAppDataCache())?.notes).toMatchObject([{ title: 'List' }]);
});
