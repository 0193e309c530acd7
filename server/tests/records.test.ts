import { beforeEach, describe, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let guest: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna }, { email: ben }],
    workspaces: [{ name: 'Acme', members: { [anna]: 'owner', [ben]: 'guest' } }],
    projects: [
      {
        name: 'Garden',
        owner: anna,
        workspace: 'Acme',
        tasks: [
          {
            title: 'Beds',
            notes: [{ title: 'Soil' }],
            subtasks: [{ title: 'Dig', assignees: [ben], subtasks: [{ title: 'Dig deep' }] }],
          },
          { title: 'Fence' },
        ],
        checklists: [{ fileName: 'Tools', items: ['Spade'] }],
      },
    ],
  });
  phone = await server.signIn(anna);
  guest = await server.signIn(ben);
});

const id = (title: string) => server.ids.tasks[title];
const project = () => server.ids.projects.Garden;
const titles = (rows: { title?: string; fileName?: string }[]) =>
  rows.map((row) => row.title ?? row.fileName).sort();
const tasks = async () =>
  (await phone.get(`/api/tasks?projectId=${project()}`)).body as { title: string; parentId: string }[];

describe('the task tree', () => {
  test('is five levels deep at most, counted with what hangs below', async () => {
    const under = (parentId: string | undefined, title: string) =>
      phone.post('/api/tasks', { projectId: project(), parentId, title });
    const fourth = await under(id('Dig deep'), 'Fourth');
    const fifth = await under(fourth.body._id, 'Fifth');
    expect(fifth.status).toBe(200);
    expect((await under(fifth.body._id, 'Sixth')).body.code).toBe('SUBTASK_DEPTH_LIMIT');
    const tooDeep = await phone.put('/api/tasks', { id: id('Beds'), parentId: id('Fence') });
    expect([tooDeep.status, tooDeep.body.code]).toEqual([422, 'SUBTASK_DEPTH_LIMIT']);
    const circle = await phone.put('/api/tasks', { id: id('Beds'), parentId: id('Dig deep') });
    expect([circle.status, circle.body.code]).toEqual([422, 'TASK_CYCLE']);
  });

  test('a task is archived with its subtasks, and comes back with them', async () => {
    await phone.patch('/api/tasks', { id: id('Dig deep'), action: 'archive' });
    await phone.patch('/api/tasks', { id: id('Beds'), action: 'archive' });
    expect(titles(await tasks())).toEqual(['Fence']);
    expect(titles((await phone.get('/api/me/storage?scope=archive')).body.tasks)).toEqual([
      'Beds',
      'Dig deep',
    ]);
    await phone.patch('/api/tasks', { id: id('Beds'), action: 'unarchive' });
    expect(titles(await tasks())).toEqual(['Beds', 'Dig', 'Fence']);
  });

  test('a task that comes back without its parent is a top task', async () => {
    await phone.patch('/api/tasks', { id: id('Dig'), action: 'archive' });
    await phone.patch('/api/tasks', { id: id('Beds'), action: 'archive' });
    const { body } = await phone.patch('/api/tasks', { id: id('Dig'), action: 'unarchive' });
    expect(body.parentId).toBeNull();
  });

  test('an archived task takes in no other: a new or moved one becomes a top task', async () => {
    await phone.patch('/api/tasks', { id: id('Beds'), action: 'archive' });
    const made = await phone.post('/api/tasks', {
      projectId: project(),
      parentId: id('Beds'),
      title: 'Weeds',
    });
    const { body: yard } = await phone.post('/api/projects', {
      name: 'Yard',
      workspaceId: server.ids.workspaces.Acme,
    });
    const { body: gate } = await phone.post('/api/tasks', { projectId: yard._id, title: 'Gate' });
    const moved = [
      await phone.put('/api/tasks', { id: id('Fence'), parentId: id('Beds') }),
      await phone.put('/api/tasks', { id: gate._id, projectId: project(), parentId: id('Beds') }),
    ];
    expect([made, ...moved].map((answer) => answer.body.parentId)).toEqual([null, null, null]);
    const { body } = await phone.put('/api/tasks', { id: id('Dig'), parentId: id('Beds'), title: 'Dig up' });
    expect(body.parentId).toBe(id('Beds'));
  });

  test('a deleted task takes its subtasks; its note goes to the trash without the link', async () => {
    await phone.delete('/api/tasks', { id: id('Beds') });
    expect(titles(await tasks())).toEqual(['Fence']);
    const [note] = (await phone.get('/api/notes?scope=trash')).body as Record<string, unknown>[];
    expect(note).toMatchObject({ title: 'Soil', projectId: null, taskId: null, isDeleted: true });
    expect((await phone.get(`/api/tasks/${id('Dig')}`)).status).toBe(404);
  });

  test('a hand-made order leaves the revision alone', async () => {
    const orderedIds = [id('Fence'), id('Beds')];
    await phone.post('/api/tasks/reorder', { projectId: project(), parentId: null, orderedIds });
    const top = (await tasks()).filter((task) => !task.parentId);
    expect(top).toMatchObject([
      { title: 'Fence', order: 1000, __v: 1 },
      { title: 'Beds', order: 2000, __v: 1 },
    ]);
  });

  test('a dragged task alone changes its place, whatever order the phone knew of the others', async () => {
    const make = async (title: string): Promise<string> =>
      (await phone.post('/api/tasks', { projectId: project(), title })).body._id;
    const [paint, gate] = [await make('Paint'), await make('Gate')];
    const drag = async (movedId: string | undefined, ...orderedIds: unknown[]) => {
      await phone.post('/api/tasks/reorder', { projectId: project(), parentId: null, orderedIds, movedId });
      return (await tasks()).filter((task) => !task.parentId).map(({ title }) => title);
    };
    // The phone shows the others by priority and date, not by age.
    const first = await drag(gate, paint, gate, id('Fence'), id('Beds'));
    expect(first).toEqual(['Paint', 'Gate', 'Fence', 'Beds']);
    // Another phone doesn't know that order yet.
    const second = await drag(id('Fence'), id('Beds'), id('Fence'), paint, gate);
    expect(second).toEqual(['Paint', 'Gate', 'Beds', 'Fence']);
  });
});

describe('one note and one checklist for each owner', () => {
  const limit = { status: 422, body: { code: 'LINKED_RESOURCE_LIMIT' } };

  test('whatever would make a second one is refused', async () => {
    const taskId = id('Beds');
    const soil = server.ids.notes.Soil;
    expect(await phone.post('/api/notes', { title: 'Second', taskId })).toMatchObject(limit);
    const loose = (await phone.post('/api/notes', { title: 'Loose' })).body._id;
    expect(await phone.put('/api/notes', { id: loose, taskId })).toMatchObject(limit);
    const move = `/api/resources/note/${loose}/transfer`;
    expect(await phone.post(move, { targetTaskId: taskId })).toMatchObject(limit);

    await phone.delete('/api/notes', { id: soil });
    expect((await phone.put('/api/notes', { id: loose, taskId })).body).toMatchObject({
      taskId,
      projectId: project(),
    });
    expect(await phone.patch('/api/notes', { id: soil, action: 'restore' })).toMatchObject(limit);

    await phone.put('/api/notes', { id: loose, status: 'archived' });
    expect((await phone.patch('/api/notes', { id: soil, action: 'restore' })).body.isDeleted).toBe(false);
    expect(await phone.patch('/api/notes', { id: loose, action: 'unarchive' })).toMatchObject(limit);
  });

  test('the task and the project show what is linked to them', async () => {
    const task = (await phone.get(`/api/tasks/${id('Beds')}`)).body;
    expect(task.linkedNotes).toMatchObject([{ title: 'Soil', status: 'active' }]);
    const garden = (await phone.get(`/api/projects/${project()}`)).body;
    expect([garden.linkedNotes, garden.linkedChecklists]).toMatchObject([
      [],
      [{ fileName: 'Tools', done: 0, total: 1 }],
    ]);
  });
});

test('what lies in the trash can only be restored or deleted', async () => {
  const change = { id: project(), name: 'Park' };
  await phone.delete('/api/projects', { id: project() });
  expect((await phone.put('/api/projects', change)).status).toBe(404);
  expect((await phone.get(`/api/projects/${project()}`)).body.isDeleted).toBe(true);
  const { tasksByProject, trashProjects } = (await phone.get('/api/me/app-data')).body;
  expect(trashProjects).toHaveLength(1);
  expect(tasksByProject[project() ?? ''][0]).toMatchObject({
    title: 'Beds',
    isDeleted: true,
    status: 'todo',
  });
  await phone.patch('/api/projects', { id: project(), action: 'restore' });
  expect((await phone.put('/api/projects', change)).body.name).toBe('Park');
  await phone.delete('/api/projects', { id: project(), forever: true });
  expect((await phone.get(`/api/projects/${project()}`)).status).toBe(404);
  expect(titles((await phone.get('/api/checklists?scope=trash')).body as [])).toEqual(['Tools']);
});

describe('somebody who is only assigned to a task', () => {
  test('sees the project in outline, with their own tasks alone', async () => {
    const { body } = await guest.get(`/api/projects/${project()}`);
    expect(body).toMatchObject({
      limitedContext: true,
      effectivePermissions: ['view'],
      linkedChecklists: [],
    });
    expect(titles((await guest.get(`/api/tasks?projectId=${project()}`)).body as [])).toEqual([
      'Dig',
      'Dig deep',
    ]);
    expect((await guest.get('/api/projects')).body).toEqual([]);
    const { items } = (await guest.get('/api/me/assignments')).body.data;
    expect(items).toMatchObject([{ type: 'task', title: 'Dig', accessSource: 'task_assignment' }]);
  });

  test('may change the task but not its people, and nothing above it', async () => {
    const change = (fields: object) => guest.put('/api/tasks', { id: id('Dig'), ...fields });
    expect((await change({ title: 'Dig well', assignees: [ben] })).status).toBe(200);
    expect((await change({ assignees: [] })).status).toBe(403);
    expect((await guest.put('/api/tasks', { id: id('Beds'), title: 'x' })).status).toBe(403);
    expect((await guest.delete('/api/tasks', { id: id('Dig') })).status).toBe(403);
    const { Acme } = server.ids.workspaces;
    expect((await guest.post('/api/projects', { name: 'Mine', workspaceId: Acme })).status).toBe(403);
  });

  test('loses everything with the membership', async () => {
    await phone.delete(`/api/workspaces/${server.ids.workspaces.Acme}/members/${server.ids.people[ben]}`);
    expect((await guest.get(`/api/tasks/${id('Dig')}`)).body.code).toBe('WORKSPACE_ACCESS_REVOKED');
    expect((await phone.get(`/api/tasks/${id('Dig')}`)).body.assignees).toEqual([]);
  });
});

test('in bulk, one refusal stops nothing', async () => {
  const { Tools } = server.ids.checklists;
  const operations = [
    { resourceType: 'checklist', id: Tools, action: 'archive' },
    { resourceType: 'task', id: 'f'.repeat(24), action: 'delete' },
    { resourceType: 'task', id: id('Fence'), action: 'assign', assignees: [ben] },
  ];
  const { status, body } = await phone.post('/api/resources/bulk', { operations });
  expect(status).toBe(200);
  expect(body).toMatchObject({
    ok: false,
    failedCount: 1,
    results: [{ ok: true }, { ok: false, code: 'NOT_FOUND' }, { ok: true }],
  });
  expect((await phone.get(`/api/checklists?id=${Tools}`)).body.status).toBe('completed');
  expect((await phone.get(`/api/tasks/${id('Fence')}`)).body.assignees).toMatchObject([{ email: ben }]);
});

test('a project moves with everything in it, and moving it again is a success', async () => {
  const personal = (await phone.get('/api/workspaces')).body.data[0]._id;
  const path = `/api/resources/project/${project()}/transfer`;
  for (const _ of [1, 2]) {
    expect((await phone.post(path, { targetWorkspaceId: personal })).body.workspaceId).toBe(personal);
  }
  const inside = [`/api/tasks/${id('Dig deep')}`, `/api/notes?id=${server.ids.notes.Soil}`];
  for (const place of inside) expect((await phone.get(place)).body.workspaceId).toBe(personal);
});
