import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Phone, startPhone } from '../phone';

const ADA = 'ada@example.org';
let phone: Phone;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
});

afterEach(() => void vi.useRealTimers());

/** A note whose new text is refused: while it was written offline, another device corrected a typo. */
async function refusedNote() {
  const note = await phone.app.api.createNote({ title: 'Plan', richContent: 'Tpyo' }, workspaceId);
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  await phone.app.api.updateNote(note._id, { richContent: 'Pages' });
  await (await phone.server.signIn(ADA)).put('/api/notes', { id: note._id, richContent: 'Typo' });
  await phone.goOnline();
  expect(await phone.conflicts()).toHaveLength(1);
  await phone.changes();
  return note._id;
}

const edited = async (id: string) => phone.app.withRefusedVersion(await phone.app.api.getNote(id));

test('refused pages stay in the editor, and what is typed there joins them unsent', async () => {
  const id = await refusedNote();
  const { api } = phone.app;
  expect([await edited(id), await api.getNote(id)]).toMatchObject([
    { richContent: 'Pages' },
    { richContent: 'Typo' },
  ]);
  await api.updateNote(id, { title: 'Big plan', richContent: 'Pages!', images: ['/api/files/a'] });
  phone.goOffline();
  await api.updateNote(id, { richContent: 'Pages!!' });
  await phone.restart();
  await phone.goOnline();
  expect((await phone.changes()).map(({ body }) => body)).toEqual([{ id, title: 'Big plan' }]);
  expect(await edited(id)).toMatchObject({ richContent: 'Pages!!', images: ['/api/files/a'] });
  expect(await phone.app.isUnsettled(id)).toBe(true);

  const chosen: string[] = [];
  phone.app.subscribeChoices((recordId) => chosen.push(recordId));
  await phone.settle('local');
  expect(await phone.app.api.getNote(id)).toMatchObject({ title: 'Big plan', richContent: 'Pages!!' });
  expect([chosen, await phone.app.isUnsettled(id)]).toEqual([[id], false]);
});

test('while a drawing is disputed, what is written in the note is sent', async () => {
  const { api } = phone.app;
  const stroke = (color: string) => [{ color, width: 1, points: [] }];
  const { _id: id } = await api.createNote({ title: 'Plan', richContent: 'a' }, workspaceId);
  const tablet = await phone.server.signIn(ADA);
  const shown = await api.getNote(id);
  phone.goOffline();
  await api.updateNote(id, { drawingData: stroke('red'), baseRevision: shown.__v });
  const { body: theirs } = await tablet.put('/api/notes', { id, drawingData: stroke('blue') });
  await phone.goOnline();
  const base = { richContent: 'a', drawingData: stroke('red') };
  await api.updateNote(id, { richContent: 'ab', baseRevision: theirs.__v }, { base });
  // One save of both names the revision of the older field.
  phone.goOffline();
  const both = { richContent: 'abc', drawingData: [...stroke('red'), ...stroke('pink')] };
  await api.updateNote(id, { ...both, baseRevision: shown.__v }, { base: { ...base, richContent: 'ab' } });
  await phone.goOnline();
  expect((await tablet.get(`/api/notes?id=${id}`)).body).toMatchObject({
    richContent: 'abc',
    drawingData: stroke('blue'),
  });
  expect(await phone.conflicts()).toMatchObject([
    { fieldConflicts: ['drawingData'], localData: { drawingData: both.drawingData } },
  ]);
});

test("an editor that was filled with the server's text does not write over the refused pages", async () => {
  const id = await refusedNote();
  const base = { richContent: 'Typo' };
  await phone.app.api.updateNote(id, { richContent: 'Typo.' }, { base });
  expect(await phone.app.api.getNote(id)).toMatchObject({ richContent: 'Typo.' });
  expect(await edited(id)).toMatchObject({ richContent: 'Pages' });
});

test.each([0, 1])(
  'a refused description stays through later edits until it is settled, with a clock put back by %i hours',
  async (hours) => {
    const { api } = phone.app;
    const project = await api.createProject('House', workspaceId);
    const { _id: id } = await api.createTask({ projectId: project._id, title: 'Roof', assignees: [] });
    await phone.app.refreshAppData({ force: true });
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + hours * 3_600_000 });
    phone.goOffline();
    await api.updateTask({ id, description: 'Pages' });
    await (await phone.server.signIn(ADA)).put('/api/tasks', { id, description: 'Word' });
    await phone.goOnline();
    vi.useRealTimers();

    await api.updateTask({ id, description: 'Word!' });
    phone.goOffline();
    await api.updateTask({ id, description: 'Words' });
    const [conflict] = await phone.conflicts();
    expect(conflict?.localData).toMatchObject({ description: 'Pages' });
    await expect(phone.settle('local')).rejects.toThrow('Network request failed');
    await phone.goOnline();
    expect((await api.getTask(id)).description).toBe('Words');
    expect(await phone.conflicts()).toHaveLength(1);
    await (await phone.server.signIn(ADA)).put('/api/tasks', { id, description: 'Pages' });
    await phone.app.refreshAppData({ force: true });
    expect(await phone.conflicts()).toEqual([]);
  },
);

test.each([
  ['shown', 'field_conflict'],
  ['forgotten', 'revision_conflict'],
  ['forgotten, but still open,', 'field_conflict'],
])(
  "after the stored copies were purged, an offline edit of a record that is %s asks about others' work",
  async (copy, conflictType) => {
    const { api } = phone.app;
    const tablet = await phone.server.signIn(ADA);
    const { body: note } = await tablet.post('/api/notes', { title: 'Plan', workspaceId });
    await phone.app.refreshAppData({ force: true });
    await phone.server.control.trouble({ path: '/api/friends', times: 1, status: 403 });
    await api.getFriends().catch(() => {});
    if (copy !== 'shown') phone.app.resetAppDataCache();
    phone.goOffline();
    const base = copy.includes('open') ? { title: 'Plan' } : undefined;
    await api.updateNote(note._id, { title: 'Mine' }, { base });
    await tablet.put('/api/notes', { id: note._id, title: 'Theirs' });
    await phone.goOnline();
    expect(await phone.conflicts()).toMatchObject([{ conflict_type: conflictType }]);
  },
);

test('a title that waits covers a newer one, which a later save with the same title does not replace', async () => {
  const { api, refreshAppData } = phone.app;
  const { _id: id } = await api.createNote({ title: 'Plan', richContent: 'a' }, workspaceId);
  await refreshAppData({ force: true });
  phone.goOffline();
  await api.updateNote(id, { title: 'Mine' });
  await (await phone.server.signIn(ADA)).put('/api/notes', { id, title: 'Theirs' });
  await phone.server.control.trouble({ method: 'PUT', path: '/api/notes', status: 503 });
  await phone.goOnline();
  await refreshAppData({ force: true });
  const shown = await api.getNote(id);
  expect(shown.title).toBe('Mine');
  phone.goOffline();
  await api.updateNote(id, { title: 'Mine', richContent: 'ab', baseRevision: shown.__v }, { base: shown });
  await phone.server.control.calm();
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 60_000 });
  await phone.goOnline();
  expect((await api.getNote(id)).title).toBe('Theirs');
  expect(await phone.conflicts()).toMatchObject([{ fieldConflicts: ['title'] }]);
});

test('a save that repeats the title of its editor leaves a refused one alone', async () => {
  const { api, refreshAppData } = phone.app;
  const { _id: id } = await api.createNote({ title: 'Plan', richContent: 'a' }, workspaceId);
  await refreshAppData({ force: true });
  phone.goOffline();
  await api.updateNote(id, { title: 'Mine', richContent: 'Pages' });
  const other = await phone.server.signIn(ADA);
  await other.put('/api/notes', { id, richContent: 'Typo' });
  await phone.goOnline();
  await other.put('/api/notes', { id, title: 'Theirs' });
  await refreshAppData({ force: true });
  const base = { title: 'Plan', richContent: 'Pages' };
  await api.updateNote(id, { title: 'Plan', richContent: 'Pages!' }, { base });
  expect((await phone.conflicts())[0]?.localData).toMatchObject({ title: 'Mine', richContent: 'Pages!' });
  // The note's editor may also have been open since before the refusal.
  await api.updateNote(id, { title: 'Mine', drawingData: [] }, { base: { title: 'Mine' } });
  expect((await api.getNote(id)).title).toBe('Plan');
  expect((await phone.conflicts())[0]?.localData).toMatchObject({ title: 'Mine' });
});

test("a title typed over a refused one does not replace the server's, also when the text is saved with it", async () => {
  const { api, refreshAppData } = phone.app;
  const { _id: id } = await api.createNote({ title: 'Plan', richContent: 'a' }, workspaceId);
  await refreshAppData({ force: true });
  phone.goOffline();
  await api.updateNote(id, { title: 'Mine', richContent: 'Pages' });
  const other = await phone.server.signIn(ADA);
  const { body: theirs } = await other.put('/api/notes', { id, title: 'Theirs', richContent: 'Typo' });
  await phone.goOnline();
  const base = { title: 'Mine', richContent: 'Pages' };
  const save = { title: 'Mine!', richContent: 'Pages!', baseRevision: theirs.__v };
  await api.updateNote(id, save, { base }).catch(() => {});
  expect((await other.get(`/api/notes?id=${id}`)).body).toMatchObject({
    title: 'Theirs',
    richContent: 'Typo',
  });
});

test("a title typed on a refused one joins the question, though the text beside it was typed on the server's", async () => {
  const { api, refreshAppData } = phone.app;
  const { _id: id } = await api.createNote({ title: 'Plan', richContent: 'a' }, workspaceId);
  const other = await phone.server.signIn(ADA);
  await refreshAppData({ force: true });
  phone.goOffline();
  await api.updateNote(id, { title: 'Mine' });
  // What another tab has left, which the open editor doesn't show.
  await api.updateNote(id, { richContent: 'Pages', window: 'tab' });
  const { body: theirs } = await other.put('/api/notes', { id, title: 'Theirs', richContent: 'Typo' });
  await phone.goOnline();
  const base = { title: 'Mine', richContent: 'Typo' };
  await api.updateNote(id, { title: 'Mine!', richContent: 'Typo!', baseRevision: theirs.__v }, { base });
  expect(await api.getNote(id)).toMatchObject({ title: 'Theirs', richContent: 'Typo!' });
  expect(await edited(id)).toMatchObject({ title: 'Mine!', richContent: 'Pages' });
});

test('a title typed on a refused one joins the question, also as the text that was too long is shortened', async () => {
  const { api, refreshAppData } = phone.app;
  const { _id: id } = await api.createNote({ title: 'Plan', richContent: 'a' }, workspaceId);
  await refreshAppData({ force: true });
  phone.goOffline();
  const long = 'Pages '.repeat(10_000);
  await api.updateNote(id, { title: 'Mine', richContent: long });
  await (await phone.server.signIn(ADA)).put('/api/notes', { id, title: 'Theirs' });
  await phone.goOnline();
  await refreshAppData({ force: true });
  phone.goOffline();
  await api.updateNote(
    id,
    { title: 'Mine!', richContent: 'Page' },
    { base: { title: 'Mine', richContent: long } },
  );
  await phone.goOnline();
  expect(await api.getNote(id)).toMatchObject({ title: 'Theirs', richContent: 'Page' });
  expect((await phone.conflicts())[0]?.localData).toMatchObject({ title: 'Mine!' });
});

test("a save that joins an earlier rename does not vouch for a colleague's name, which came in between", async () => {
  const { api, refreshAppData } = phone.app;
  const project = await api.createProject('House', workspaceId);
  const { _id: id } = await api.createNote({ title: 'Plan' }, workspaceId);
  const tasks = [];
  for (let i = 0; i < 12; i += 1) {
    tasks.push(await api.createTask({ projectId: project._id, title: `Task ${i}`, assignees: [] }));
  }
  await refreshAppData({ force: true });
  phone.goOffline();
  for (const task of tasks) await api.updateTask({ id: task._id, title: 'Done' });
  await api.updateNote(id, { title: 'Mine' });
  const tablet = await phone.server.signIn(ADA);
  await tablet.put('/api/notes', { id, title: 'Theirs' });
  // Changes of tasks get no answer, so each pass ends before the note's rename. Reads still work.
  await phone.server.control.trouble({ method: 'PUT', path: '/api/tasks', drop: 'after' });
  await phone.goOnline();
  await refreshAppData({ force: true });
  phone.goOffline();
  await api.updateNote(id, { richContent: 'Pages', baseRevision: 2 });
  await phone.server.control.calm();
  await phone.goOnline();
  expect((await tablet.get(`/api/notes?id=${id}`)).body.title).toBe('Theirs');
  expect(await phone.conflicts()).toHaveLength(1);
});
