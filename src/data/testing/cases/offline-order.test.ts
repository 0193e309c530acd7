/*
 * Checks the order in which queued and direct changes reach the server, and what becomes of them
 * when answers fail, the app is left or the server refuses them. A test starts with a fresh phone
 * and Ada signed in, then sets up the network or a server fault before the change that is to meet
 * it. Sending to the background makes waiting edits settle by being stored, while `runSyncEngine`
 * or a return of the connection sends them. The later tests follow refused changes through
 * conflicts, with the phone's cached lists compared to what the server holds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';
const ONLINE = { connected: true, reachable: true };
let phone: Phone;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }, { email: BOB }] });
  await phone.signIn(ADA);
  workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
});

// One test replaces `setTimeout`; left in place, the fake would stop the timers of the tests after
// it.
afterEach(() => void vi.useRealTimers());

/**
 * Takes the sent changes and strips the id and the bookkeeping fields, so that a comparison shows
 * just what was edited. As it reads through `changes()`, a second call doesn't return the same
 * requests.
 */
const sentFields = async () =>
  (await phone.changes()).map(({ body: { id, baseRevision, clientOperationId, ...fields } }) => fields);

test('what the queue does not take is sent after the queued changes of its record', async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const task = await api.createTask({ projectId: project._id, title: 'Roof', assignees: [] });
  await phone.changes();
  phone.goOffline();
  await api.updateTask({ id: task._id, title: 'New roof' });
  // A new assignee is refused at once when offline and doesn't enter the queue. The title that
  // already waits must stay untouched by that.
  await expect(api.updateTask({ id: task._id, assignees: [BOB] })).rejects.toMatchObject({
    code: 'OFFLINE_ASSIGNMENT_DISABLED',
  });
  // Only reports the network and doesn't wait for a sync, unlike the awaited `goOnline()`. The
  // three calls below thus start while 'New roof' is still queued.
  device.setNetwork(ONLINE);
  await Promise.all([
    api.updateTask({ id: task._id, assignees: [BOB] }),
    api.quickUpdateTask(task._id, { status: 'done' }),
    api.updateTask({ id: task._id, title: 'Newest roof' }),
  ]);
  // The queued title comes first, though the direct calls were made with a connection. After it
  // the order of the calls holds, including the one through `quickUpdateTask`.
  expect(await sentFields()).toEqual([
    { title: 'New roof' },
    { assignees: [BOB] },
    { status: 'done' },
    { title: 'Newest roof' },
  ]);
});

test('a state set by an edit does not move before the steps that led to it', async () => {
  const { api } = phone.app;
  const note = await api.createNote({ title: 'List' }, workspaceId);
  await phone.app.refreshAppData({ force: true });
  await phone.changes();
  phone.goOffline();
  await api.updateNote(note._id, { title: 'Old list' });
  await api.deleteNote(note._id);
  await api.restoreNote(note._id);
  // This edit must not be folded into the first PUT, which stands before the deletion: the note
  // would be archived first and then deleted and restored. It opens a second PUT after the PATCH,
  // and the last title joins that one, which makes four requests out of five calls.
  await api.updateNote(note._id, { status: 'archived' });
  await api.updateNote(note._id, { title: 'Oldest list' });
  // Read while still offline, so the phone's own copy has to place the note: in neither the active
  // list nor the trash, but in the archive with its last title.
  const copy = await phone.app.hydrateAppDataCache();
  expect([copy?.notes, copy?.trashNotes, copy?.archivedNotes[0]?.title]).toEqual([[], [], 'Oldest list']);
  await phone.goOnline();
  expect((await phone.changes()).map(({ call }) => call.split(' ')[0])).toEqual([
    'PUT',
    'DELETE',
    'PATCH',
    'PUT',
  ]);
  expect(await api.getNote(note._id)).toMatchObject({ title: 'Oldest list', status: 'archived' });
});

test('what was typed behind a tick without an answer is stored as the app is left, and sent after the tick', async () => {
  const { api } = phone.app;
  const items = [{ text: 'Milk' }] as never;
  const list = await api.createChecklist({ fileName: 'Shop', items }, workspaceId);
  const [milk] = list.items!;
  await phone.changes();
  // The stars stand for the ids of the list and the item. One second is long enough for the app to
  // be left while the tick is unanswered.
  const trouble = { path: '/api/checklists/*/items/*/progress', method: 'PATCH', delay: 1000 };
  await phone.server.control.trouble(trouble);
  let isTicked = false;
  const tick = api.updateChecklistItemProgress(list._id, milk!._id, true, 1, 0, 'shared').then(() => {
    isTicked = true;
  });
  // Built from the list as it was before the tick, with that older revision. Sent ahead of the
  // tick, it would clash with it or be overtaken by it.
  const body = { items: [...list.items!, { text: 'Butter' }] as never, baseRevision: list.__v };
  const save = api.updateChecklist(list._id, body);
  device.setAppState('background');
  // Resolves once the text is stored, without the tick having been answered: `isTicked` is still
  // false and one entry waits.
  await save;
  expect([isTicked, (await phone.queue()).length]).toEqual([false, 1]);
  device.setAppState('active');
  await tick;
  await phone.app.runSyncEngine();
  const calls = (await phone.changes()).map(({ call, status }) => `${call.split(' ')[0]} ${status}`);
  // Repeats are folded, since a request may go out more than once. What counts is that the tick
  // comes before the save and that both succeed.
  expect([...new Set(calls)]).toEqual(['PATCH 200', 'PUT 200']);
  expect((await api.getChecklist(list._id)).items).toMatchObject([{ text: 'Milk' }, { text: 'Butter' }]);
});

test('what was typed behind a change that waits for the queue is stored as the app is left', async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const task = await api.createTask({ projectId: project._id, title: 'Roof' });
  phone.goOffline();
  await api.updateTask({ id: task._id, title: 'New roof' });
  // Holds the queued 'New roof' at the server, so that the sync is still busy when the next two
  // changes arrive.
  await phone.server.control.trouble({ path: '/api/tasks', method: 'PUT', delay: 1000 });
  let isSent = false;
  const sending = phone.goOnline().then(() => {
    isSent = true;
  });
  // This call waits behind the queue. Its rejection is turned into the error's name right away, so
  // that it can be compared below and doesn't surface as unhandled.
  const done = api.quickUpdateTask(task._id, { status: 'done' }).catch(({ name }) => name);
  const typed = api.updateTask({ id: task._id, title: 'Newest roof' });
  device.setAppState('background');
  await typed;
  // Leaving the app ends the two waits differently: the quick change reports that it had no
  // answer, while the typed title is stored and resolves.
  expect([isSent, await done]).toEqual([false, 'NoAnswer']);
  device.setAppState('active');
  await sending;
  await phone.app.runSyncEngine();
  expect(await api.getTask(task._id)).toMatchObject({ title: 'Newest roof' });
});

test('what was typed is stored as the app is left, though a tick before it waits for a save without an answer', async () => {
  const { api } = phone.app;
  const items = [{ text: 'Milk' }] as never;
  const list = await api.createChecklist({ fileName: 'Shop', items }, workspaceId);
  await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', delay: 1000 });
  const name = api.updateChecklist(list._id, { fileName: 'Shops' });
  // The tick waits for the rename and the save after it waits for the tick. Leaving the app has to
  // free the save without the tick having had its turn.
  const tick = api.updateChecklistItemProgress(list._id, list.items![0]!._id, true, 1, 0, 'shared');
  const save = api.updateChecklist(list._id, { items: [...list.items!, { text: 'Butter' }] as never });
  device.setAppState('background');
  await Promise.all([name, save]);
  // The second key of a payload names the edited field. Sorting leaves the order of the two
  // entries out of this check.
  expect((await phone.queue()).map(({ payload }) => Object.keys(payload)[1]).sort()).toEqual([
    'fileName',
    'items',
  ]);
  // Lets the tick finish inside the test, so that its request doesn't run on into the next one.
  await tick;
});

test('a text that looks like a local id stays what was written', async () => {
  phone.goOffline();
  const { api } = phone.app;
  const note = await api.createNote({ title: 'x' }, workspaceId);
  // The title is the very id that the sync replaces with the server's. Only references may be
  // replaced, not text that happens to be equal.
  await api.updateNote(note._id, { title: note._id, richContent: 'local: shops' });
  await phone.goOnline();
  expect(await api.getNotes()).toMatchObject([{ title: note._id, richContent: 'local: shops' }]);
});

test.each([{ page: 'html' }, { status: 503 }, { drop: 'after' }] as const)(
  'only an answer counts, and %j is none',
  async (trouble) => {
    // The three cases are a web page in place of data, a server error, and an answer lost after
    // the note was made. In the last one the server already has the note, so the retries must not
    // add a second.
    await phone.server.control.trouble({ method: 'POST', path: '/api/notes', times: 1, ...trouble });
    await phone.app.api.createNote({ title: 'List' }, workspaceId);
    await phone.app.runSyncEngine();
    // Going off and on again gives the queue a fresh reason to try, should the run above have left
    // the note waiting.
    device.setNetwork({ connected: false, reachable: false });
    await phone.goOnline();
    await expect.poll(() => phone.queue()).toEqual([]);
    expect(await phone.app.api.getNotes()).toHaveLength(1);
  },
);

test.each([400, 401, 403, 404, 409])(
  'a rename that meets a proxy with pages of status %i waits, and is taken at the next try',
  async (status) => {
    const { api } = phone.app;
    const { _id: id } = await api.createProject('House', workspaceId);
    // The status comes with an HTML page and so not from the API. Taken at its word, a 404 or 409
    // would turn the rename into a refused change; here it has to stay pending. Two such pages are
    // served, and a later try gets through.
    await phone.server.control.trouble({ path: '/api/projects', times: 2, page: 'html', status });
    await api.updateProject(id, 'Home');
    await phone.app.runSyncEngine();
    expect(await phone.queue()).toMatchObject([{ status: 'pending' }]);
    phone.goOffline();
    await phone.goOnline();
    await expect.poll(() => phone.queue()).toEqual([]);
    expect((await api.getProject(id)).name).toBe('Home');
  },
);

test('when an old sign-in cannot be renewed, a change waits, and a read has no connection', async () => {
  const { api } = phone.app;
  const { trouble } = phone.server.control;
  await trouble({ path: '/api/notes', times: 1, status: 401 });
  // The 401 asks for a renewal and the renewal fails with 503. That says nothing about whether the
  // session is still good, so the note is kept and Ada isn't signed out.
  await trouble({ path: '/api/mobile/refresh', times: 1, status: 503 });
  await api.createNote({ title: 'List' }, workspaceId);
  await phone.app.runSyncEngine();
  await trouble({ path: '/api/notes', times: 1, status: 401 });
  await trouble({ path: '/api/mobile/refresh', times: 1, drop: 'after' });
  // A read can't be queued, so it fails like one without a connection. The next read succeeds,
  // because both faults were set for one request.
  await expect(api.getNotes()).rejects.toMatchObject({ name: 'NoAnswer' });
  expect((await api.getNotes()).map(({ title }) => title)).toEqual(['List']);
  expect(await phone.queue()).toEqual([]);
});

test.each(['online', 'offline'])(
  'a note made %s is there once, though a proxy gave up waiting for the answer',
  async (road) => {
    const send = device.fetch;
    let pages = 1;
    // The request goes through to the server before its answer is replaced, so the note exists
    // although the app sees a 504. `pages` is counted down just for note creations: the first gets
    // the page, a repeat gets the true answer.
    device.fetch = async (url, init) => {
      const answer = await send(url, init);
      const isNote = init.method === 'POST' && url.endsWith('/api/notes');
      return isNote && pages-- > 0 ? new Response('<html>Gateway Time-out</html>', { status: 504 }) : answer;
    };
    if (road === 'offline') phone.goOffline();
    await phone.app.api.createNote({ title: 'List' }, workspaceId);
    await phone.goOnline();
    expect((await phone.app.refreshAppData({ force: true }))?.notes).toMatchObject([{ title: 'List' }]);
  },
);

test('a change is kept, once, though the device refuses three writes in a row', async () => {
  const { api } = phone.app;
  phone.goOffline();
  // Just `setTimeout` is faked. The pauses between write attempts can then be skipped, while other
  // timers and promises run as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  let writes = 0;
  // Attempts 1 to 3 are refused and the fourth is accepted.
  device.refusesWrite = () => ++writes <= 3;
  const note = api.createNote({ title: 'Last words' }, workspaceId);
  await vi.advanceTimersByTimeAsync(3000);
  expect(await note).toMatchObject({ title: 'Last words' });
  // After the restart the entry can come only from the device's storage, which shows that it was
  // written, and written once.
  await phone.restart();
  expect(await phone.queue()).toMatchObject([{ payload: { title: 'Last words' } }]);
});

test('a change that a screen fails to show is kept all the same, and not reported as failed', async () => {
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The listener throws when the cache reports the new note. The creation must still resolve, or
  // the user would enter again what is already queued.
  phone.app.subscribeAppDataCache(() => {
    throw new Error('The screen has failed');
  });
  await phone.app.api.createNote({ title: 'Last words' }, workspaceId);
  expect(await phone.queue()).toHaveLength(1);
});

test('what was made before the app was closed is sent at the next start', async () => {
  phone.goOffline();
  await phone.app.api.createProject('House', workspaceId);
  // The connection returns just before the restart, so sending is left to the new start; the test
  // calls neither `goOnline()` nor the sync.
  device.network = ONLINE;
  await phone.restart();
  await expect.poll(() => phone.queue()).toEqual([]);
  expect(await phone.app.api.getProjects()).toMatchObject([{ name: 'House' }]);
});

test('giving up a refused creation takes its changes along, and what lies in it awaits a decision', async () => {
  const { api } = phone.app;
  const other = await api.createProject('Garden', workspaceId);
  const hedge = await api.createTask({ projectId: other._id, title: 'Hedge', assignees: [] });
  phone.goOffline();
  const project = await api.createProject('House', workspaceId);
  await api.archiveProject(project._id);
  await api.createTask({ projectId: project._id, title: 'Roof', assignees: [] });
  const tree = await api.createTask({ projectId: other._id, title: 'Tree', assignees: [] });
  // Two changes in one edit: the move under Tree depends on a creation that will be refused, the
  // priority doesn't.
  await api.updateTask({ id: hedge._id, parentId: tree._id, priority: 'high' });
  await phone.server.control.trouble({ method: 'POST', path: '/api/projects', times: 1, status: 422 });
  // The refused task is Tree and not Roof: Roof can't be sent at all, as its project was refused
  // just before.
  await phone.server.control.trouble({ method: 'POST', path: '/api/tasks', times: 1, status: 400 });
  await phone.goOnline();
  // The newest first: the tree, then the house.
  expect((await phone.conflicts()).map(({ localData }) => localData.title ?? localData.name)).toEqual([
    'Tree',
    'House',
  ]);
  // Two calls for two conflicts. Giving up House also drops its archiving, while Roof, which was
  // to lie in it, comes up as a conflict of its own and isn't thrown away unasked.
  await phone.settle('server');
  await phone.settle('server');
  expect(await phone.conflicts()).toMatchObject([
    { conflict_type: 'dependency_conflict', localData: { title: 'Roof' } },
  ]);
  await phone.settle('server');
  expect(await phone.queue()).toEqual([]);
  // Without Tree the move is void, but the priority from the same edit still reaches the server.
  expect((await api.getTasks(other._id)).map(({ title, priority }) => [title, priority])).toEqual([
    ['Hedge', 'high'],
  ]);
  expect(await phone.app.refreshAppData({ force: true })).toMatchObject({ projects: [{ name: 'Garden' }] });
});

test('what lies in a refused project leads to it, and leaves all lists with it when it is given up', async () => {
  const { api, hydrateAppDataCache, refreshAppData } = phone.app;
  phone.goOffline();
  const project = await api.createProject('House', workspaceId);
  await api.createTask({ projectId: project._id, title: 'Roof', assignees: [] });
  await api.createNote({ title: 'Tiles', projectId: project._id }, workspaceId);
  await phone.server.control.trouble({ method: 'POST', path: '/api/projects', times: 1, status: 422 });
  await phone.goOnline();
  // The server knows none of these records. A forced refresh must therefore keep the phone's
  // unsent ones in the lists, still under the project's local id.
  const { tasksByProject, notes } = (await refreshAppData({ force: true }))!;
  expect([tasksByProject, notes]).toMatchObject([
    { [project._id]: [{ title: 'Roof' }] },
    [{ title: 'Tiles' }],
  ]);
  expect(await api.getProject(project._id)).toMatchObject({ name: 'House' });
  // Offline from here on, so the lists below can come only from the phone, and giving up the
  // project must clean them itself.
  phone.goOffline();
  await phone.settle('server');
  expect(await hydrateAppDataCache()).toMatchObject({ projects: [], tasksByProject: {}, notes: [] });
  // The project is reported as not found, not as out of reach, although there is no connection.
  await expect(api.getProject(project._id)).rejects.toMatchObject({ status: 404 });
  // Roof and Tiles have left the lists but not the phone: both wait for a decision of their own.
  expect((await phone.conflicts()).map(({ localData }) => localData.title).sort()).toEqual(['Roof', 'Tiles']);
});

test('the copy of a refused note takes its later changes in, and is what its open page goes on with', async () => {
  const { api } = phone.app;
  phone.goOffline();
  const note = await api.createNote({ title: 'List', richContent: 'a', sharedWith: [] }, workspaceId);
  await phone.server.control.trouble({ method: 'POST', path: '/api/notes', times: 1, status: 422 });
  await phone.goOnline();
  // The creation was refused, so there is no note on the server to update. The text has to go into
  // the refused creation, which the copy is then made from.
  await api.updateNote(note._id, { richContent: 'ab' });
  await phone.settle('copy');
  // The open page still uses the old id. The edit must reach the copy, or 'abc' would be lost or
  // end in a second note.
  await api.updateNote(note._id, { richContent: 'abc' });
  await phone.app.runSyncEngine();
  expect(await api.getNotes()).toMatchObject([{ title: 'List (yerel kopya)', richContent: 'abc' }]);
});

test('a field that was changed again since leaves the conflict', async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  phone.goOffline();
  await api.updateProject(project._id, { name: 'Home', description: 'Small' });
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/projects', { id: project._id, name: 'Hut' });
  await phone.goOnline();
  // The new name settles the dispute over 'Home' and 'Hut', so the name leaves the conflict. The
  // description stays in it, undisputed but still unsent.
  await api.updateProject(project._id, { name: 'Palace' });
  expect(await phone.conflicts()).toMatchObject([
    { fieldConflicts: [], localData: { description: 'Small' } },
  ]);
  // Sends what is left, 'Small'. If the old 'Home' were still part of it, it would replace
  // 'Palace'.
  await phone.settle('local');
  expect(await api.getProject(project._id)).toMatchObject({ name: 'Palace', description: 'Small' });
});

test('offline edits take their fields out of a conflict one by one, and none that they only repeat', async () => {
  const { api } = phone.app;
  const note = await api.createNote({ title: 'List', images: ['a'] }, workspaceId);
  phone.goOffline();
  await api.updateNote(note._id, { title: 'Shop', images: ['ab'] });
  await (await phone.server.signIn(ADA)).put('/api/notes', { id: note._id, images: ['x'] });
  await phone.goOnline();
  // Brings the server's `['x']` to the phone, so that the next edit can be recognised as repeating
  // it.
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  // The title is new and leaves the conflict. The images only repeat the server's value, which is
  // no decision against `['ab']`, so that stays.
  await api.updateNote(note._id, { title: 'Shops', images: ['x'] });
  expect(await phone.conflicts()).toMatchObject([{ localData: { images: ['ab'] } }]);
  // Now the images are edited as well, and nothing is left to decide: the conflict is gone and one
  // ordinary entry waits.
  await api.updateNote(note._id, { title: 'Shops', images: ['xy'] });
  expect(await phone.queue()).toMatchObject([{ status: 'pending' }]);
});

// Both saves follow an 'ab' that didn't arrive, so they must be measured against 'a'. In the first
// case, 'ab' measured against itself would look unchanged and hide the clash with the tablet's
// 'x'. In the second, the server's 'a' would look like a foreign edit, though the tablet changed
// just the status.
test.each([
  ['repeats the text', 'ab', { richContent: 'x' }, ['richContent']],
  ['goes on with the text', 'abc', { status: 'archived' }, []],
])(
  'a save that %s of a refused one is compared with what the server had',
  async (_case, richContent, elsewhere, fieldConflicts) => {
    const { api } = phone.app;
    const { trouble, calm } = phone.server.control;
    const note = await api.createNote({ title: 'List', richContent: 'a' }, workspaceId);
    // Sent once, so that the next save can't be merged into it.
    await trouble({ method: 'PUT', path: '/api/notes', drop: 'before' });
    await api.updateNote(note._id, { title: 'List', richContent: 'ab' });
    phone.goOffline();
    await phone.app.runSyncEngine();
    await api.updateNote(note._id, { title: 'Shop', richContent });
    await calm();
    await (await phone.server.signIn(ADA)).put('/api/notes', { id: note._id, ...elsewhere });
    await phone.goOnline();
    await expect.poll(() => phone.queue()).toMatchObject([{ status: 'conflict' }]);
    expect(await phone.conflicts()).toMatchObject([{ fieldConflicts, localData: { richContent } }]);
  },
);

test("choosing the server's version does not bring back a copy that is older than the phone's", async () => {
  const { api } = phone.app;
  const project = await api.createProject('House', workspaceId);
  phone.goOffline();
  await api.updateProject(project._id, 'Home');
  await (await phone.server.signIn(ADA)).put('/api/projects', { id: project._id, name: 'Hut' });
  await phone.goOnline();
  // The answer gives the phone both 'Hut' and 'Small', so its copy is now newer than the server
  // state that the conflict was found with.
  await api.updateProject(project._id, { description: 'Small' });
  await phone.app.refreshAppData({ force: true });
  // Without a connection the choice can't be followed by a fresh fetch. Putting back the
  // conflict's older server copy would lose the description.
  phone.goOffline();
  await phone.settle('server');
  expect(await phone.app.hydrateAppDataCache()).toMatchObject({
    projects: [{ name: 'Hut', description: 'Small' }],
  });
});

test('a note made offline stays one note in the caches, under either of its ids', async () => {
  const caches = await import('../../resource-caches');
  const { api } = phone.app;
  phone.goOffline();
  const note = await api.createNote({ title: 'List' }, workspaceId);
  // The note is remembered under its local id, before the server has given it another.
  caches.rememberRecentNoteCreation(caches.cacheNote(note));
  await phone.goOnline();
  const notes = caches.cacheNotes(await api.getNotes());
  // The server's list already holds the note under its new id, so the merge must add nothing.
  // Compared by id alone, the remembered one would appear as a second note.
  expect(caches.mergeRecentNoteCreations(notes)).toEqual(notes);
  expect(caches.getCachedNotes()).toMatchObject(notes);
  // The old id still finds the note, and the record it leads to carries the server's id.
  expect(caches.getCachedNote(note._id)?._id).toBe(notes[0]!._id);
});
