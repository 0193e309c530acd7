/*
 * Plays a phone, its app and a server through offline work, lost answers, conflicts and changes of
 * person, and checks what ends up on the server. A fresh phone with Ada signed in stands ready
 * before each test. From there a test cuts or restores the connection, makes changes through the
 * app's `api`, and may disturb the server or write to it from a second sign-in. The results are
 * read back as requests sent, entries still queued, open conflicts and stored records. Reading the
 * sent changes also uses them up, so the place of that call decides which requests a test sees.
 */
import { beforeEach, expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';
let phone: Phone;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }, { email: BOB }] });
  await phone.signIn(ADA);
  workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  // Discards whatever the sign-in has sent, so that the next `changes()` starts with the test's
  // own requests.
  await phone.changes();
});

test('a note made and edited offline reaches the server once, and later edits reach the same note', async () => {
  phone.goOffline();
  const { api } = phone.app;
  const note = await api.createNote({ title: 'List', richContent: 'a' }, workspaceId);
  // The edits are folded into the creation that still waits. That is why one POST with 'abcd' is
  // expected below and `rest` is empty.
  for (const richContent of ['ab', 'abc', 'abcd']) await api.updateNote(note._id, { richContent });
  await phone.goOnline();

  const [creation, ...rest] = await phone.changes();
  expect([creation?.call, creation?.body.richContent, rest]).toEqual(['POST /api/notes', 'abcd', []]);
  // `note._id` is still the id given out offline. It has to lead to the server's note after the
  // sync as well, or a page left open would lose its record.
  await api.updateNote(note._id, { richContent: 'abcde' });
  const notes = await api.getNotes();
  expect(notes.map(({ title, richContent }) => [title, richContent])).toEqual([['List', 'abcde']]);
});

test('a project, a task in it and a subtask made offline arrive in that order, with real ids', async () => {
  phone.goOffline();
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const task = await api.createTask({ projectId: project._id, parentId: null, title: 'Roof', assignees: [] });
  await api.createTask({ projectId: project._id, parentId: task._id, title: 'Tiles', assignees: [] });
  // The local list has the newest first, and holds the subtask beside its parent.
  expect((await api.getTasks(project._id)).map(({ title }) => title)).toEqual(['Tiles', 'Roof']);
  await phone.goOnline();

  // Roof needs the project's server id and Tiles needs Roof's, so a creation can go out only after
  // the one it refers to has been answered. The ids in the bodies prove that the local ones were
  // replaced.
  const sent = await phone.changes();
  const [made] = await api.getProjects();
  const tasks = await api.getTasks(made!._id);
  const roof = tasks.find(({ title }) => title === 'Roof');
  expect(
    sent.map(({ call, body, status }) => [
      call,
      body.name ?? body.title,
      body.projectId,
      body.parentId,
      status,
    ]),
  ).toEqual([
    ['POST /api/projects', 'House', undefined, undefined, 200],
    ['POST /api/tasks', 'Roof', made!._id, null, 200],
    ['POST /api/tasks', 'Tiles', made!._id, roof!._id, 200],
  ]);
  // Three different keys: creations sent in one run must not share one, or they could be taken for
  // repeats of each other.
  expect(new Set(sent.map(({ key }) => key)).size).toBe(3);
  expect(tasks).toHaveLength(2);
  expect(phone.app.serverIdOf(task._id)).toBe(roof!._id);
});

test('nobody is asked about a record of their own, made offline and changed again before the next sign-in', async () => {
  const { trouble, calm } = phone.server.control;
  await phone.app.refreshAppData();
  phone.goOffline();
  const project = await phone.app.api.createProject('House', workspaceId);
  // With the app data failing, the phone can't fetch a copy that contains the new project,
  // although the creation itself may still be sent. The later rename therefore has no fresh server
  // state to lean on.
  await trouble({ path: '/api/me/app-data', status: 500 });
  await phone.goOnline();
  phone.goOffline();
  await phone.app.api.updateProject(project._id, 'Home');
  // The rename is still unsent at sign-out. It has to survive until Ada's next sign-in and then go
  // through without a conflict, because nobody else has touched the project.
  await phone.signOut();
  await calm();
  await phone.goOnline();
  await phone.signIn(ADA);
  expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
});

test.each(['online', 'from the queue'])('a task whose answer got lost %s is made once', async (road) => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const fields = { projectId: project._id, parentId: null, title: 'Roof', assignees: [] };
  // The server carries out the first POST and only its answer is lost, so a plain second attempt
  // would make a second task.
  await phone.server.control.trouble({ method: 'POST', path: '/api/tasks', times: 1, drop: 'after' });
  if (road !== 'online') phone.goOffline();
  const task = await api.createTask(fields);
  if (road !== 'online') await phone.goOnline();
  phone.goOffline();
  // The rename uses the id the app gave out when it had no answer. A duplicate would show up below
  // as a second title, 'Roof', beside 'New roof'.
  await api.updateTask({ id: task._id, title: 'New roof' });
  await phone.goOnline();
  await expect.poll(() => phone.queue()).toEqual([]);
  expect((await api.getTasks(project._id)).map(({ title }) => title)).toEqual(['New roof']);
});

test('a change without an answer is kept when the app is left and then ended', async () => {
  const project = await phone.app.api.createProject('House', workspaceId);
  const { trouble, calm } = phone.server.control;
  // The request is held for a minute and then dropped before the server acts on it, so the rename
  // can get no answer while the test runs.
  await trouble({ path: '/api/projects', delay: 60_000, drop: 'before' });
  const renamed = phone.app.api.updateProject(project._id, 'Home');
  device.setAppState('background');
  // Settles because leaving the app stores the change instead of waiting on. The restart may come
  // only after this, since the new start knows just what was stored.
  await renamed;
  await phone.restart();
  await calm();
  await phone.goOnline();
  expect((await phone.app.api.getProject(project._id)).name).toBe('Home');
});

test('a title changed here and there is a conflict that can be settled either way', async () => {
  const project = await phone.app.api.createProject('House', workspaceId);
  // The same project goes through both rounds. First A meets B and the server's B stays; then,
  // starting from B, A meets C and the phone's A wins.
  for (const [choice, elsewhere, result] of [
    ['server', 'B', 'B'],
    ['local', 'C', 'A'],
  ] as const) {
    phone.goOffline();
    await phone.app.api.updateProject(project._id, 'A');
    const tablet = await phone.server.signIn(ADA);
    await tablet.put('/api/projects', { id: project._id, name: elsewhere });
    await phone.goOnline();
    const [conflict] = await phone.conflicts();
    expect(conflict).toMatchObject({ conflict_type: 'field_conflict', fieldConflicts: ['name'] });
    await phone.settle(choice);
    expect((await phone.app.api.getProject(project._id)).name).toBe(result);
    expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
  }
});

test("a name that an online change has brought along unseen isn't replaced by later ones", async () => {
  const { api } = phone.app;
  const { _id: id } = await api.createProject('House', workspaceId);
  await (await phone.server.signIn(ADA)).put('/api/projects', { id, name: 'Villa' });
  // The answer to this online change brings the name 'Villa' to the phone, though the user has
  // edited nothing but the description.
  await api.updateProject(id, { description: 'By the sea' });
  phone.goOffline();
  // `base` tells which name the edit started from. It is 'House' while the server has 'Villa', so
  // the rename must end as a conflict and not overwrite.
  await api.updateProject(id, { name: 'Hut' }, { base: { name: 'House' } });
  await api.archiveProject(id);
  // This edit starts from 'Hut', the phone's own unsent name. That must not pass for having seen
  // 'Villa', even with the archiving in between.
  await api.updateProject(id, { name: 'Shed', status: 'active' }, { base: { name: 'Hut' } });
  await phone.goOnline();
  expect((await api.getProject(id)).name).toBe('Villa');
  expect(await phone.conflicts()).toContainEqual(expect.objectContaining({ fieldConflicts: ['name'] }));
});

test('a title changed here and a date changed there are joined by the safe merge', async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const task = await api.createTask({ projectId: project._id, title: 'Roof', assignees: [] });
  phone.goOffline();
  await api.updateTask({ id: task._id, title: 'New roof' });
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/tasks', { id: task._id, dueDate: '2030-05-01T00:00:00.000Z' });
  await phone.goOnline();
  // The two sides changed different fields, so the merge can keep both: the title from here, the
  // date from there.
  await phone.settle('merge');
  expect(await api.getTask(task._id)).toMatchObject({
    title: 'New roof',
    dueDate: '2030-05-01T00:00:00.000Z',
  });
});

test('the safe merge moves a note, and keeps the title that was only repeated here', async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const note = await api.createNote({ title: 'List', richContent: 'a' }, workspaceId);
  phone.goOffline();
  // The title is sent along but equals what the phone already had. It doesn't count as a change,
  // so 'Groceries' from the tablet wins, while the text and the project come from here.
  await api.updateNote(note._id, { title: 'List', richContent: 'ab', projectId: project._id });
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/notes', { id: note._id, title: 'Groceries' });
  await phone.goOnline();
  const [conflict] = await phone.conflicts();
  await phone.app.resolveConflict(conflict!.user_id, conflict!.conflict_id, 'merge');
  await phone.app.runSyncEngine();
  expect(await api.getNote(note._id)).toMatchObject({
    title: 'Groceries',
    richContent: 'ab',
    projectId: project._id,
  });
});

test('who may edit a project since today can edit its tasks without a connection', async () => {
  const { control, ids } = phone.server;
  const project = {
    name: 'House',
    owner: BOB,
    shares: { [ADA]: ['view' as const] },
    tasks: [{ title: 'Roof' }],
  };
  const { projects, tasks } = await control.plant({ projects: [project] });
  await phone.app.refreshAppData({ force: true });
  const bob = await phone.server.signIn(BOB);
  const share = `/api/resources/project/${projects.House}/shares/${ids.people[ADA]}`;
  await bob.patch(share, { permissions: ['view', 'edit'] });
  // Offline, the app can go only by the rights it last fetched. Without this second refresh it
  // would still know Ada as a mere viewer.
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  await phone.app.api.updateTask({ id: tasks.Roof, title: 'New roof' });
  await phone.goOnline();
  expect((await phone.app.api.getTask(tasks.Roof!)).title).toBe('New roof');
});

test('quick changes of one task arrive in their order, whichever call makes them', async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const task = await api.createTask({ projectId: project._id, title: 'Roof', assignees: [] });
  await phone.changes();
  const id = task._id;
  // None of the calls waits for the one before. Sent side by side they could overtake each other,
  // and 'doing' might replace 'done'.
  await Promise.all([
    api.updateTask({ id, title: 'New roof' }),
    api.updateTask({ id, status: 'doing' }),
    api.quickUpdateTask(id, { status: 'done' }),
  ]);
  const sent = await phone.changes();
  expect(sent.map(({ body }) => body.status ?? body.title)).toEqual(['New roof', 'doing', 'done']);
});

test('ten requests that meet a refused session lead to the sign-in form once, and so does the next session', async () => {
  let visits = 0;
  phone.app.connectLoginRedirect(() => {
    visits += 1;
  });
  await phone.server.control.endSignIns(ADA);
  // The ids are 24 equal digits, from twenty-four zeros to twenty-four nines, so the ten reads ask
  // for ten different tasks.
  const reads = Array.from({ length: 10 }, (_, i) => phone.app.api.getTask(`${i}`.repeat(24)));
  const outcomes = await Promise.allSettled(reads);
  // A read that succeeds would give `false` here and fail the comparison with ten times 401.
  expect(outcomes.map((outcome) => outcome.status === 'rejected' && outcome.reason.status)).toEqual(
    Array(10).fill(401),
  );
  expect([visits, await phone.app.getToken()]).toEqual([1, null]);
  await phone.signIn(ADA);
  await phone.server.control.endSignIns(ADA);
  // One further visit, from 1 to 2, shows that the guard against repeated redirects is lifted by a
  // new sign-in.
  await expect(phone.app.api.getNotes()).rejects.toThrow();
  expect(visits).toBe(2);
});

test('whoever signs in next gets nothing of the person before, nor do late answers reach them', async () => {
  const { api, ...app } = phone.app;
  const note = await api.createNote({ title: 'Diary' }, workspaceId);
  await app.refreshAppData({ force: true });
  await phone.server.control.trouble({ path: '/api/notes', times: 1, delay: 60 });
  const edit = api.updateNote(note._id, { title: 'Secret diary' });
  await phone.server.control.trouble({ path: '/api/me/app-data', times: 1, delay: 60 });
  const refresh = app.refreshAppData({ force: true });
  // Waits until the edit has reached the server, so that the sign-out falls between the request
  // and its delayed answer.
  await expect.poll(async () => (await phone.changes()).length).toBeGreaterThan(0);
  await phone.signOut();
  await phone.signIn(BOB);

  // The edit's caller still gets its answer, but the refresh begun for Ada yields null, so her
  // data can't land in Bob's cache.
  expect((await edit).title).toBe('Secret diary');
  expect(await refresh).toBeNull();
  expect(await phone.queue()).toEqual([]);
  expect((await app.refreshAppData({ force: true }))?.notes).toEqual([]);
  // Even when an outdated copy is allowed, it must not be Ada's.
  expect(await app.hydrateAppDataCache({}, { allowStale: true })).toMatchObject({ notes: [] });
  await phone.signOut();
  await phone.signIn(ADA);
  expect(await phone.queue()).toEqual([]);
  expect((await api.getNotes()).map(({ title }) => title)).toEqual(['Secret diary']);
});
