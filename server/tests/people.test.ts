import { beforeEach, describe, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let other: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna, password: 'anna-anna' }, { email: ben }],
    projects: [
      { name: 'Garden', owner: anna, assignees: [ben], tasks: [{ title: 'Dig' }, { title: 'Sow' }] },
    ],
    notes: [{ title: 'Plan', owner: anna, sharedWith: [ben], richContent: '<p>Roses</p><p>Beans</p>' }],
  });
  phone = await server.signIn(anna);
  other = await server.signIn(ben);
});

describe('the project lock', () => {
  const path = '/api/me/project-lock';
  const code = async (answer: Promise<{ status: number; body: { code?: string } }>) => {
    const { status, body } = await answer;
    return [status, body.code];
  };

  test('never answers a wrong PIN with 401 or 403, and blocks after five', async () => {
    const lock = `${path}/projects/${server.ids.projects.Garden}`;
    expect(await code(phone.put(lock, { locked: true }))).toEqual([409, 'PIN_NOT_SET']);
    expect(await code(phone.put(`${path}/pin`, { pin: '12' }))).toEqual([422, 'PIN_INVALID']);
    expect((await phone.put(`${path}/pin`, { pin: '1234' })).body).toEqual({
      hasPin: true,
      lockedProjectIds: [],
    });
    expect((await phone.put(lock, { locked: true })).body.lockedProjectIds).toHaveLength(1);
    expect(await code(phone.put(lock, { locked: false }))).toEqual([422, 'PIN_INVALID']);
    expect(await code(phone.put(`${path}/pin`, { pin: '5678' }))).toEqual([422, 'PIN_INVALID']);
    expect(await code(phone.put(`${path}/pin`, { pin: '5678', password: 'x' }))).toEqual([
      422,
      'PASSWORD_INVALID',
    ]);
    for (let tries = 0; tries < 4; tries += 1) {
      expect(await code(phone.post(`${path}/verify`, { pin: '0000' }))).toEqual([422, 'PIN_INVALID']);
    }
    const blocked = await phone.post(`${path}/verify`, { pin: '1234' });
    expect([blocked.status, blocked.body.retryAfterSeconds]).toEqual([429, 300]);
    await server.control.shiftClock(300_000);
    await phone.delete('/api/projects', { id: server.ids.projects.Garden, forever: true });
    expect((await phone.get(path)).body).toEqual({ hasPin: true, lockedProjectIds: [] });
    expect((await phone.delete(`${path}/pin`, { password: 'anna-anna' })).body).toEqual({
      hasPin: false,
      lockedProjectIds: [],
    });
  });

  test('an account without a password can not reset its PIN by one', async () => {
    await other.put(`${path}/pin`, { pin: '1234' });
    const reset = other.put(`${path}/pin`, { pin: '5678', password: 'any' });
    expect(await code(reset)).toEqual([422, 'PASSWORD_REQUIRED_FOR_PIN_RESET']);
  });
});

describe('what others changed', () => {
  const plan = () => server.ids.notes.Plan;
  const look = (device: Device) =>
    device.post('/api/me/resource-views', { resourceType: 'note', resourceId: plan() });
  const isNew = async (device: Device) => (await device.get(`/api/notes?id=${plan()}`)).body.hasUnseenChanges;

  test('a note is new to those who have seen it before, until they look again', async () => {
    expect(await isNew(other)).toBe(false);
    await look(other);
    await phone.put('/api/notes', { id: plan(), richContent: '<p>Roses</p><p>Peas &amp; beans</p>' });
    expect([await isNew(phone), await isNew(other)]).toEqual([false, true]);
    expect((await look(other)).body.changedLines).toEqual(['Peas & beans']);
    expect((await look(other)).body.changedLines).toEqual([]);
    expect(await isNew(other)).toBe(false);
  });

  test.each([
    ['notes', { title: 'Tools', richContent: '<p>Spade</p>' }, { richContent: '<p>Spade</p><p>Rake</p>' }],
    ['checklists', { fileName: 'Tools', items: [{ text: 'Spade' }] }, { items: [{ text: 'Rake' }] }],
  ])('whoever writes something knows it: in %s, what others add is new', async (kind, written, change) => {
    const projectId = server.ids.projects.Garden;
    const { _id: id } = (await phone.post(`/api/${kind}`, { projectId, ...written })).body;
    const isNew = async () => (await phone.get(`/api/${kind}?id=${id}`)).body.hasUnseenChanges;
    expect(await isNew()).toBe(false);
    await other.put(`/api/${kind}`, { id, ...change });
    expect(await isNew()).toBe(true);
  });

  test('autosaves become one entry, and opening the activity clears the count', async () => {
    const taskId = server.ids.tasks.Dig;
    for (const title of ['Dig a', 'Dig a bed']) await phone.put('/api/tasks', { id: taskId, title });
    const projectId = server.ids.projects.Garden;
    const feed = (await other.get(`/api/activity?resourceType=project&resourceId=${projectId}`)).body;
    expect(feed.items.slice(0, 1)).toMatchObject([
      {
        action: 'updated',
        subject: 'Dig a bed',
        changes: [{ field: 'title', before: 'Dig', after: 'Dig a bed' }],
      },
    ]);
    const counts = async (device: Device) =>
      (await device.get(`/api/activity/unseen?projectId=${projectId}`)).body.counts;
    expect([await counts(other), await counts(phone)]).toEqual([{ [`task:${taskId}`]: 1 }, {}]);
    await other.post('/api/activity', { resourceType: 'task', resourceId: taskId });
    expect(await counts(other)).toEqual({});
  });
});

const newsOf = async (device: Device) => (await device.get('/api/notifications/state')).body.version;

test('messages are unread until their thread is read', async () => {
  const thread = { resourceType: 'task', resourceId: server.ids.tasks.Dig };
  const key = `task:${thread.resourceId}`;
  const first = (await phone.post('/api/comments', { ...thread, text: 'Ready?' })).body;
  await phone.post('/api/comments', { ...thread, text: 'Hello?' });
  const summary = (await other.get('/api/me/conversations')).body;
  expect(summary).toMatchObject({
    unreadKeys: [key],
    unreadCounts: { [key]: 2 },
    items: [{ chatKey: key, chatTitle: 'Dig' }],
  });
  expect(typeof summary.updatedAt).toBe('number');
  expect(summary.items[0]).not.toHaveProperty('workspaceId');
  expect((await other.get('/api/me/app-data')).body).toMatchObject({
    unreadConversations: [key],
    unreadMessageCount: 2,
  });

  const before = await newsOf(other);
  expect((await other.patch('/api/notifications', thread)).body).toEqual({ ok: true, unreadCount: 0 });
  expect(await newsOf(other)).not.toBe(before);
  await other.post('/api/comments', { ...thread, text: 'Yes', replyToId: first._id });
  expect((await phone.get('/api/notifications')).body.items).toMatchObject([{ type: 'reply_created' }]);
});

test('a deleted message is news to nobody, and an edited one tells its new words', async () => {
  const thread = { resourceType: 'task', resourceId: server.ids.tasks.Dig };
  const write = async (text: string, replyToId?: string) =>
    (await phone.post('/api/comments', { ...thread, text, replyToId })).body._id;
  const wrong = await write('For somebody else');
  const edited = await write('At noin');
  await write('I mean it', wrong);
  const versions = [await newsOf(other)];
  await phone.patch('/api/comments', { id: edited, text: 'At noon' });
  versions.push(await newsOf(other));
  await phone.delete('/api/comments', { id: wrong });
  versions.push(await newsOf(other));
  expect(new Set(versions).size).toBe(3);
  const { items, unreadCount, unreadCounts } = (await other.get('/api/notifications')).body;
  expect(items.map(({ body }: { body: string }) => body)).toEqual(['anna: I mean it', 'anna: At noon']);
  expect([unreadCount, unreadCounts]).toEqual([2, { [`task:${thread.resourceId}`]: 2 }]);
});

test('an edited message tells nothing to somebody who has lost access', async () => {
  const thread = { resourceType: 'task', resourceId: server.ids.tasks.Dig };
  const { body } = await phone.post('/api/comments', { ...thread, text: 'Hello' });
  await phone.put('/api/projects', { id: server.ids.projects.Garden, assignees: [] });
  const before = await newsOf(other);
  await phone.patch('/api/comments', { id: body._id, text: 'Secret' });
  expect(await newsOf(other)).toBe(before);
  expect((await other.get('/api/notifications')).body.items[0].body).toBe('anna: Hello');
});

test('the files of a deleted message go, unless they are shown elsewhere or belong to somebody else', async () => {
  const thread = { resourceType: 'task', resourceId: server.ids.tasks.Dig };
  const upload = async (device: Device, taskId = thread.resourceId) => {
    const data = `data:image/png;base64,${Buffer.from('pixels').toString('base64')}`;
    return (await device.post('/api/files', { name: 'a.png', type: 'image/png', data, taskId })).body._id;
  };
  const write = async (imageId: string, fields = {}) => {
    const message = { ...thread, imageUrl: `/api/files/${imageId}`, ...fields };
    return (await phone.post('/api/comments', message)).body._id;
  };
  const [photo, plan, quoted, copied] = [
    await upload(phone),
    await upload(phone),
    await upload(phone),
    await upload(phone),
  ];
  const [strange, elsewhere] = [await upload(other), await upload(phone, server.ids.tasks.Sow)];
  const messages = [await write(photo, { fileId: plan }), await write(copied), await write(quoted)];
  await write(copied);
  await phone.post('/api/comments', { ...thread, text: 'Nice', replyToId: messages[2] });
  messages.push(await write(strange), await write(elsewhere));
  for (const id of messages) await phone.delete('/api/comments', { id });
  const exists = (id: string) => server.app.env.data.files.get(id) !== undefined;
  expect([photo, plan].filter(exists)).toEqual([]);
  expect([quoted, copied, strange, elsewhere].filter(exists)).toHaveLength(4);
});

test('only messages that the conversations list count as unread', async () => {
  const lists = [{ fileName: 'Tools', owner: anna, assignees: [ben], items: ['Spade'] }];
  const { checklists } = await server.control.plant({ checklists: lists });
  const { projects, tasks, notes } = server.ids;
  const [spade] = (await phone.get(`/api/checklists?id=${checklists.Tools}`)).body.items;
  const item = `/api/checklists/${checklists.Tools}/items/${spade._id}`;
  const write = async (resourceType: string, resourceId: string | undefined) =>
    (await phone.post('/api/comments', { resourceType, resourceId, text: 'Hello?' })).body._id;
  const deleted = await write('note', notes.Plan);
  await write('task', tasks.Dig);
  await write('task', tasks.Sow);
  await write('checklistItem', `${checklists.Tools}:${spade._id}`);

  const counts = async () => {
    const { items, unreadKeys } = (await other.get('/api/me/conversations')).body;
    const { unreadConversations } = (await other.get('/api/me/app-data')).body;
    expect(unreadConversations).toEqual(unreadKeys);
    expect(items.map(({ chatKey }: { chatKey: string }) => chatKey).sort()).toEqual(unreadKeys.sort());
    return unreadKeys.length;
  };
  expect(await counts()).toBe(4);
  await phone.delete('/api/comments', { id: deleted });
  expect(await counts()).toBe(3);
  await phone.patch('/api/tasks', { id: tasks.Dig, action: 'archive' });
  expect(await counts()).toBe(2);
  await phone.patch(item, { archived: true });
  expect(await counts()).toBe(1);
  await phone.delete('/api/projects', { id: projects.Garden });
  expect(await counts()).toBe(0);
  await phone.patch('/api/projects', { id: projects.Garden, action: 'restore' });
  expect(await counts()).toBe(1);
});

test('a file is kept with its bytes, for those who are signed in', async () => {
  const taskId = `note:${server.ids.notes.Plan}`;
  const data = `data:image/png;base64,${Buffer.from('pixels').toString('base64')}`;
  const file = (await phone.post('/api/files', { name: 'a.png', type: 'image/png', data, taskId })).body;
  expect(file).toMatchObject({ url: `/api/files/${file._id}`, size: 6, taskId, data });
  expect((await server.app.request(file.url)).status).toBe(401);
  const headers = { Authorization: `Bearer ${other.session.token}` };
  const bytes = await server.app.request(file.url, { headers });
  expect([bytes.headers.get('Content-Type'), await bytes.text()]).toEqual(['image/png', 'pixels']);
  const stranger = await server.signIn('zoe@example.com');
  expect((await stranger.get(`/api/files?taskId=${taskId}`)).status).toBe(403);
  await phone.delete('/api/notes', { id: server.ids.notes.Plan, permanent: true });
  expect((await phone.get(file.url)).status).toBe(404);
});

test('work is overdue when its day is over, and reminded of once a day', async () => {
  const { Dig, Sow } = server.ids.tasks;
  await phone.put('/api/tasks', { id: Dig, dueDate: new Date(new Date().setHours(0, 0, 0, 0)) });
  const review = await phone.get(`/api/projects/${server.ids.projects.Garden}/review`);
  expect(review.body.counts).toMatchObject({ overdue: 0, upcoming: 1 });
  const dueDate = '2020-01-01T00:00:00.000Z';
  await phone.put('/api/tasks', { id: Dig, dueDate, assignees: [ben] });
  await phone.put('/api/tasks', { id: Sow, dueDate });
  const { _id: own } = (
    await phone.post('/api/tasks', { projectId: server.ids.projects.Garden, title: 'Rake', dueDate })
  ).body;
  await phone.put('/api/tasks', { id: own, assignees: [anna] });
  const remind = async () =>
    (await phone.post(`/api/projects/${server.ids.projects.Garden}/review/remind`, {})).body;
  expect(await remind()).toEqual({ reminded: 1, cooldown: 0, unassigned: 1 });
  expect(await remind()).toEqual({ reminded: 0, cooldown: 1, unassigned: 1 });
  await server.control.shiftClock(24 * 3_600_000 + 1000);
  // The token has expired by then.
  phone = await server.signIn(anna);
  expect((await remind()).reminded).toBe(1);
});
