import { beforeEach, expect, test } from 'vitest';
import type { Checklist, Task } from '@/data/records';
import { type Phone, startPhone } from '@/data/testing/phone';
import { choicesFor } from './choices';

const ADA = 'ada@example.org';
const BEN = 'ben@example.org';
let phone: Phone;
let tablet: Awaited<ReturnType<Phone['server']['signIn']>>;
let projectId: string;
let taskId: string;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: BEN }],
    workspaces: [{ name: 'Mill', members: { [BEN]: 'owner', [ADA]: 'member' } }],
    projects: [{ name: 'House', owner: ADA, tasks: [{ title: 'Roof' }] }],
    checklists: [{ fileName: 'Tools', owner: ADA, items: ['Saw'] }],
  });
  await phone.signIn(ADA);
  await phone.app.refreshAppData({ force: true });
  tablet = await phone.server.signIn(ADA);
  projectId = phone.server.ids.projects.House!;
  taskId = phone.server.ids.tasks.Roof!;
  workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  phone.goOffline();
});

/** Resolves the only conflict, after checking that the screen offers this choice. */
async function choose(resolution: 'local' | 'copy') {
  const [conflict] = await phone.conflicts();
  expect(choicesFor(conflict!).map((choice) => choice.resolution)).toContain(resolution);
  await phone.settle(resolution);
  expect([await phone.conflicts(), await phone.queue()]).toEqual([[], []]);
}

const lists = async (): Promise<Checklist[]> =>
  (await tablet.get('/api/checklists?access=all')).body as never;

test('subtasks of a task that was deleted meanwhile can be kept', async () => {
  const { api } = phone.app;
  const tiles = await api.createTask({ projectId, parentId: taskId, title: 'Tiles', assignees: [] });
  await api.createTask({ projectId, parentId: tiles._id, title: 'Red ones', assignees: [] });
  await tablet.delete('/api/tasks', { id: taskId });
  await phone.goOnline();
  await choose('local');
  const [top, below] = (await api.getTasks(projectId)).sort((a) => (a.parentId ? 1 : -1)) as Task[];
  expect([top, below]).toMatchObject([
    { title: 'Tiles', parentId: null },
    { title: 'Red ones', parentId: top!._id },
  ]);
});

test('a task made for a project that was in the trash for a while can be sent again', async () => {
  await phone.app.api.createTask({ projectId, title: 'Door', assignees: [] });
  await tablet.delete('/api/projects', { id: projectId });
  await phone.goOnline();
  await tablet.patch('/api/projects', { id: projectId, action: 'restore' });
  await choose('local');
  expect((await phone.app.api.getTasks(projectId)).map(({ title }) => title)).toContain('Door');
});

test('a list made on a task that was deleted meanwhile can stand by itself', async () => {
  const items = [{ text: 'Hammer' }] as Checklist['items'];
  await phone.app.api.createChecklist({ fileName: 'On the roof', items, projectId, taskId }, workspaceId);
  await tablet.delete('/api/tasks', { id: taskId });
  await phone.goOnline();
  await choose('local');
  expect(await lists()).toContainEqual(
    expect.objectContaining({
      fileName: 'On the roof',
      taskId: null,
      items: [expect.objectContaining({ text: 'Hammer' })],
    }),
  );
});

test('what was added to a list that lies in the trash by now can be kept as a list of its own', async () => {
  const id = phone.server.ids.checklists.Tools!;
  const { items = [] } = (await lists()).find(({ _id }) => _id === id)!;
  const saw = { ...items[0]!, images: [] };
  const added = [saw, { text: 'Axe', localKey: 'new-1', images: [] }] as never;
  await phone.app.api.updateChecklist(id, { items: added, baseRevision: 1 }, { base: { items: [saw] } });
  await tablet.delete('/api/checklists', { id });
  await phone.goOnline();
  await choose('copy');
  expect(await lists()).toMatchObject([
    { fileName: 'Tools (yerel kopya)', items: [{ text: 'Saw' }, { text: 'Axe' }] },
  ]);
});

test('what was made in a workspace that is shut by now can be kept in the personal one', async () => {
  const { api } = phone.app;
  const { workspaces, people } = phone.server.ids;
  const project = await api.createProject('Flour', workspaces.Mill!);
  await api.createTask({ projectId: project._id, title: 'Grind', assignees: [] });
  await api.createNote({ title: 'Prices', projectId: project._id }, workspaces.Mill!);
  await api.createChecklist({ fileName: 'Sacks' }, workspaces.Mill!);
  const ben = await phone.server.signIn(BEN);
  await ben.delete(`/api/workspaces/${workspaces.Mill}/members/${people[ADA]}`);
  await phone.goOnline();
  expect((await phone.conflicts()).map(({ resource_type }) => resource_type).sort()).toEqual([
    'checklist',
    'project',
  ]);
  await phone.settle('local');
  await choose('local');
  const flour = (await api.getProjects()).find(({ name }) => name === 'Flour');
  expect(flour).toMatchObject({ workspaceId });
  expect(await api.getTasks(flour!._id)).toMatchObject([{ title: 'Grind' }]);
  expect(await api.getNotes()).toMatchObject([{ title: 'Prices', projectId: flour!._id }]);
  expect(await lists()).toContainEqual(expect.objectContaining({ fileName: 'Sacks', workspaceId }));
});

test.each(['their personal workspace', 'a company as whose guest one came'])(
  "a copy of somebody else's note in %s goes into one's own workspace",
  async (place) => {
    const { people, workspaces } = phone.server.ids;
    const ben = await phone.server.signIn(BEN);
    await ben.patch(`/api/workspaces/${workspaces.Mill}/members/${people[ADA]}`, { role: 'guest' });
    const fields = { title: 'Recipe', richContent: 'Flour', sharedWith: [people[ADA]] };
    const where = place.includes('company') ? { workspaceId: workspaces.Mill } : {};
    const { body: note } = await ben.post('/api/notes', { ...fields, ...where });
    await phone.goOnline();
    const { refreshWorkspaces } = await import('@/data/workspaces');
    await refreshWorkspaces({ onSignInScreen: false, onSignedIn: () => {}, onSignedOut: () => {} });
    await phone.app.refreshAppData({ force: true });
    phone.goOffline();
    await phone.app.api.updateNote(note._id, { richContent: 'Flour, salt' });
    await ben.put('/api/notes', { id: note._id, richContent: 'Rye flour' });
    await phone.goOnline();
    await choose('copy');
    expect(await phone.app.api.getNotes()).toContainEqual(
      expect.objectContaining({ title: 'Recipe (yerel kopya)', richContent: 'Flour, salt', workspaceId }),
    );
  },
);
