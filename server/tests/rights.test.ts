import { beforeEach, describe, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const guest = 'gita@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let owner: Device;
let member: Device;
let visitor: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna }, { email: ben }, { email: guest }],
    workspaces: [{ name: 'Acme', members: { [anna]: 'owner', [ben]: 'member', [guest]: 'guest' } }],
    projects: [
      {
        name: 'Launch',
        owner: anna,
        workspace: 'Acme',
        shares: { [ben]: ['view', 'assign'] },
        tasks: [
          { title: 'Film', subtasks: [{ title: 'Cut', assignees: [guest], subtasks: [{ title: 'Sound' }] }] },
          { title: 'Budget', shares: { [ben]: ['view'] } },
        ],
      },
    ],
    checklists: [{ fileName: 'Doors', owner: anna, workspace: 'Acme', items: ['Key', 'Alarm code'] }],
  });
  owner = await server.signIn(anna);
  member = await server.signIn(ben);
  visitor = await server.signIn(guest);
});

const project = () => server.ids.projects.Launch;
const task = (title: string) => server.ids.tasks[title];
const tasksSeenBy = async (device: Device) => {
  const { body } = await device.get(`/api/tasks?projectId=${project()}`);
  return body.map((row: { title: string }) => row.title).sort();
};

test('whoever may only assign changes nothing else', async () => {
  const change = (fields: object) => member.put('/api/projects', { id: project(), ...fields });
  expect((await change({ name: 'Mine' })).status).toBe(403);
  expect((await change({ assignees: [ben] })).body).toMatchObject({
    name: 'Launch',
    assignees: [{ email: ben }],
  });
});

describe('somebody with a single subtask', () => {
  test('finds its project, and in it only what is theirs', async () => {
    const { body } = await visitor.get(`/api/projects/${project()}`);
    expect(body).toMatchObject({
      limitedContext: true,
      accessUsers: [],
      effectivePermissions: ['view'],
      canReviewTasks: false,
    });
    expect((await visitor.get('/api/projects')).body).toEqual([]);
    expect(await tasksSeenBy(visitor)).toEqual(['Cut', 'Sound']);
    await owner.delete('/api/tasks', { id: task('Budget') });
    const feed = await visitor.get(`/api/activity?resourceType=project&resourceId=${project()}`);
    expect(feed.body.items.map((row: { subject: string }) => row.subject).sort()).toEqual(['Cut', 'Sound']);
    expect((await visitor.get('/api/me/app-data')).body.users).toHaveLength(2);
    await owner.put('/api/tasks', { id: task('Cut'), parentId: null });
    const moved = await visitor.get(`/api/activity?resourceType=task&resourceId=${task('Cut')}`);
    expect(JSON.stringify(moved.body)).not.toContain('Film');
  });

  test('can not put it where they see nothing', async () => {
    expect((await visitor.put('/api/tasks', { id: task('Cut'), parentId: task('Budget') })).status).toBe(422);
    expect((await visitor.post('/api/tasks', { projectId: project(), title: 'New' })).status).toBe(403);
  });
});

test('a shared note names its place only to those who find it there', async () => {
  const { body: note } = await owner.post('/api/notes', { title: 'Props', taskId: task('Film') });
  await owner.post(`/api/resources/note/${note._id}/shares`, {
    userIds: [ben, guest].map((email) => server.ids.people[email]),
    permissions: ['edit'],
  });
  const placeFor = async (device: Device) => {
    const { projectName, taskTitle } = (await device.get(`/api/notes?id=${note._id}`)).body;
    const talks = (await device.get('/api/me/conversations')).body.availableItems;
    const [{ context }] = (await device.get('/api/notifications')).body.items;
    const talk = talks.find((row: { _id: string }) => row._id === note._id);
    return [projectName, taskTitle, talk.projectName, context.project?.name, context.task?.title];
  };
  expect(await placeFor(member)).toEqual(['Launch', 'Film', 'Launch', 'Launch', 'Film']);
  expect(await placeFor(visitor)).toEqual(['', '', '', undefined, undefined]);
  const target = { targetWorkspaceId: server.ids.workspaces.Acme, targetProjectId: project() };
  await owner.post(`/api/resources/note/${note._id}/transfer`, target);
  expect((await placeFor(visitor)).slice(0, 3)).toEqual(['Launch', '', 'Launch']);
  await owner.put('/api/tasks', { id: task('Cut'), assignees: [] });
  expect((await placeFor(visitor)).slice(0, 3)).toEqual(['', '', '']);
});

test('an item of a shared list names the project only to those who can open it', async () => {
  const dueDate = '2030-05-06T00:00:00.000Z';
  await owner.put('/api/tasks', { id: task('Film'), dueDate });
  const cast = { fileName: 'Cast', items: [{ text: 'Lead' }], taskId: task('Film') };
  const { body: list } = await owner.post('/api/checklists', cast);
  const userIds = [ben, guest].map((email) => server.ids.people[email]);
  await owner.post(`/api/resources/checklist/${list._id}/shares`, { userIds, permissions: ['view'] });
  const placeFor = async (device: Device) => {
    const { body } = await device.get(`/api/checklists/${list._id}/items/${list.items[0]._id}`);
    return [body.item.text, body.project.name, body.task.title, body.task.dueDate];
  };
  expect(await placeFor(member)).toEqual(['Lead', 'Launch', 'Film', dueDate]);
  expect(await placeFor(visitor)).toEqual(['Lead', '', '', dueDate]);
});

test('a single item gives nothing of its checklist away, and ends with the membership', async () => {
  const id = server.ids.checklists.Doors;
  const [key] = (await owner.get(`/api/checklists?id=${id}`)).body.items;
  const path = `/api/checklists/${id}/items/${key._id}`;
  const assignees = [{ userId: server.ids.people[ben], actions: ['edit'] }];
  await owner.patch(path, { assignees });
  const stale = await member.patch(path, { text: 'Spare key', baseRevision: 0 });
  expect(JSON.stringify(stale.body)).not.toContain('Alarm');
  await owner.delete(`/api/workspaces/${server.ids.workspaces.Acme}/members/${server.ids.people[ben]}`);
  expect((await member.get(path)).status).toBe(403);
});

test('whoever may only share a checklist adds no picture to it, and gives nobody more on an item', async () => {
  const id = server.ids.checklists.Doors;
  const [key] = (await owner.get(`/api/checklists?id=${id}`)).body.items;
  const path = `/api/checklists/${id}/items/${key._id}`;
  const give = (device: Device, email: string, ...actions: string[]) =>
    device.patch(path, { assignees: [{ userId: server.ids.people[email], actions }] });
  const share = { userIds: [server.ids.people[ben]], permissions: ['share'] };
  await owner.post(`/api/resources/checklist/${id}/shares`, share);
  const picture = { taskId: `checklist:${id}:${key._id}`, data: 'data:image/png;base64,eA==' };
  expect((await member.post('/api/files', picture)).status).toBe(403);
  expect((await owner.post('/api/files', picture)).status).toBe(200);
  expect(await give(member, ben, 'edit')).toMatchObject({
    status: 422,
    body: { code: 'SHARE_ESCALATION_FORBIDDEN' },
  });
  expect((await give(member, guest, 'comment')).status).toBe(200);
  await give(owner, guest, 'edit');
  expect((await give(member, guest, 'edit')).status).toBe(200);
});

test('only a reviewer approves, whatever the project asks for', async () => {
  const id = task('Cut');
  await visitor.post(`/api/tasks/${id}/review`, { action: 'submit' });
  expect((await visitor.put('/api/tasks', { id, status: 'done' })).body).toMatchObject({
    status: 'done',
    reviewState: null,
    reviewedAt: null,
  });
});

test('whoever may only edit takes nothing out of its place', async () => {
  const mine = (await member.post('/api/projects', { name: 'Mine', workspaceId: server.ids.workspaces.Acme }))
    .body;
  const note = (
    await owner.post('/api/notes', { title: 'Plan', workspaceId: mine.workspaceId, sharedWith: [ben] })
  ).body;
  const share = { assignees: [ben] };
  await owner.put('/api/tasks', { id: task('Budget'), ...share });
  expect((await member.put('/api/notes', { id: note._id, projectId: mine._id })).status).toBe(422);
  expect((await member.put('/api/tasks', { id: task('Budget'), projectId: mine._id })).status).toBe(422);
  const targetWorkspaceId = mine.workspaceId;
  const path = `/api/resources/note/${note._id}/transfer`;
  const moved = await member.post(path, { targetWorkspaceId, targetProjectId: mine._id });
  expect(moved.body.message).toBe('Only those who manage this note can move it into this project.');
  expect((await owner.post(path, { targetWorkspaceId, targetProjectId: project() })).status).toBe(200);
});

test('moving something that one may only edit gives nobody more say over it, and hides it from nobody', async () => {
  const workspaceId = server.ids.workspaces.Acme;
  const people = { userIds: [server.ids.people[ben]], permissions: ['edit', 'task.create'] };
  await owner.post(`/api/resources/project/${project()}/shares`, people);
  const mine = (await member.post('/api/tasks', { projectId: project(), title: 'Mine' })).body;
  const note = (await owner.post('/api/notes', { title: 'Plan', projectId: project() })).body;
  const list = (await visitor.post('/api/checklists', { fileName: 'Cuts', taskId: task('Cut') })).body;
  expect(mine.effectivePermissions).toContain('delete');

  const moved = (await member.put('/api/notes', { id: note._id, taskId: mine._id })).body;
  expect(moved).toMatchObject({ taskId: mine._id, effectivePermissions: ['view', 'edit', 'assign'] });
  const target = { targetWorkspaceId: workspaceId, targetProjectId: project(), targetTaskId: mine._id };
  const hidden = await member.post(`/api/resources/checklist/${list._id}/transfer`, target);
  expect(hidden.body.message).toBe('The person who made this checklist could not see it there.');

  const friend = { userIds: [server.ids.people[guest]], permissions: ['edit', 'delete'] };
  await member.post(`/api/resources/task/${mine._id}/shares`, friend);
  const shared = (await visitor.get(`/api/notes?id=${note._id}`)).body;
  expect(shared.effectivePermissions).toEqual(['view', 'edit']);
  const other = (await owner.post('/api/projects', { name: 'Far', workspaceId, assignees: [ben] })).body;
  const taken = await member.put('/api/tasks', { id: mine._id, projectId: other._id });
  expect(taken.body.message).toBe('Only those who manage this note can move it.');
});

test('an ended share takes its rights along', async () => {
  const path = `/api/resources/project/${project()}/shares/${server.ids.people[ben]}`;
  expect((await member.delete(path)).status).toBe(403);
  expect((await owner.delete(path)).body).toEqual({ ok: true });
  expect((await owner.delete(path)).status).toBe(404);
  expect((await member.get(`/api/projects/${project()}`)).body.limitedContext).toBe(true);
});

test('an assigned person is told, also when they had a share before', async () => {
  await owner.put('/api/tasks', { id: task('Budget'), assignees: [ben] });
  expect((await member.get('/api/notifications')).body.items).toMatchObject([{ type: 'task_assigned' }]);
});

test('a task taken along into the archive can come back before the one above', async () => {
  const change = (title: string, action: string) => owner.patch('/api/tasks', { id: task(title), action });
  await change('Film', 'archive');
  expect((await change('Cut', 'unarchive')).body.parentId).toBeNull();
  expect(await tasksSeenBy(owner)).toEqual(['Budget', 'Cut', 'Sound']);
  await change('Film', 'unarchive');
  expect(await tasksSeenBy(owner)).toEqual(['Budget', 'Cut', 'Film', 'Sound']);
});
