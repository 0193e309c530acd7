import { beforeEach, describe, expect, test, vi } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let other: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna }, { email: ben }],
    checklists: [{ fileName: 'Trip', owner: anna, assignees: [ben], items: ['Tent', 'Map', 'Old boots'] }],
    projects: [
      {
        name: 'Move',
        owner: anna,
        assignees: [ben],
        requireTaskApproval: true,
        tasks: [{ title: 'Pack', checklists: [{ fileName: 'Boxes', items: ['Books'] }] }],
      },
    ],
  });
  phone = await server.signIn(anna);
  other = await server.signIn(ben);
});

type Item = { _id: string; text: string };
const read = async (name: string) =>
  (await phone.get(`/api/checklists?id=${server.ids.checklists[name]}`)).body;
const pathOf = (name: string, item: Item) =>
  `/api/checklists/${server.ids.checklists[name]}/items/${item._id}`;

function tick(device: Device, name: string, item: Item, done: boolean, itemRevision: number, revision = 1) {
  const completionMode = revision === 1 ? 'shared' : 'individual';
  return device.patch(`${pathOf(name, item)}/progress`, { done, revision, itemRevision, completionMode });
}

test('a whole-list save keeps what it does not name', async () => {
  const [tent, map, boots] = (await read('Trip')).items;
  await phone.patch(pathOf('Trip', boots), { archived: true });
  await phone.patch(pathOf('Trip', map), { priority: 'high', dueDate: '2030-01-01T00:00:00.000Z' });
  await tick(phone, 'Trip', map, true, 0);

  const items = [
    { _id: map._id, text: 'Map of the hills', done: false },
    { text: 'Stove', done: true },
    { _id: 'local:9', text: 'Soup' },
  ];
  const { body } = await phone.put('/api/checklists', { id: server.ids.checklists.Trip, items });
  expect(body.items).toMatchObject([
    {
      _id: map._id,
      text: 'Map of the hills',
      done: true,
      priority: 'high',
      dueDate: '2030-01-01T00:00:00.000Z',
    },
    { text: 'Stove', done: true, completedByEmail: anna },
    { text: 'Soup', done: false },
    { _id: boots._id, isArchived: true },
  ]);
  expect(body.items.map((item: Item) => item._id)).not.toContain(tent._id);
  expect([body.total, body.completedCount]).toEqual([3, 2]);
});

test('a tick against an old revision is refused, the next one accepted', async () => {
  const [tent] = (await read('Trip')).items;
  const before = await read('Trip');
  expect((await tick(phone, 'Trip', tent, true, 0)).body).toMatchObject({
    done: true,
    itemRevision: 1,
    completedByEmail: anna,
  });
  const refused = await tick(other, 'Trip', tent, false, 0);
  expect([refused.status, refused.body.code]).toEqual([409, 'ITEM_REVISION_CONFLICT']);
  expect((await tick(other, 'Trip', tent, false, 1)).body).toMatchObject({
    done: false,
    itemRevision: 2,
    completers: [],
  });
  const after = await read('Trip');
  expect(after.__v).toBe(before.__v);
  expect(after.updatedAt > before.updatedAt).toBe(true);
});

test('in individual mode everyone ticks for themselves, and the change starts afresh', async () => {
  const id = server.ids.checklists.Trip;
  const [tent] = (await read('Trip')).items;
  await tick(phone, 'Trip', tent, true, 0);
  const change = { id, completionMode: 'individual', completionRevision: 1 };
  expect((await phone.put('/api/checklists', change)).status).toBe(422);
  const confirmed = { ...change, confirmCompletionModeChange: true };
  expect((await phone.put('/api/checklists', { ...confirmed, completionRevision: 7 })).status).toBe(409);
  expect((await other.put('/api/checklists', confirmed)).status).toBe(403);
  expect((await phone.put('/api/checklists', confirmed)).body).toMatchObject({
    completionRevision: 2,
    completedCount: 0,
  });

  expect((await tick(phone, 'Trip', tent, true, 0)).body.code).toBe('COMPLETION_REVISION_CONFLICT');
  await tick(phone, 'Trip', tent, true, 0, 2);
  expect((await tick(other, 'Trip', tent, true, 0, 2)).body.completers).toHaveLength(2);
  await phone.post(`${pathOf('Trip', tent)}/progress-review`, {
    userId: server.ids.people[ben],
    note: 'Not yet',
  });
  const { items, team } = (await other.get(`/api/checklists/${id}/progress`)).body;
  expect(items).toHaveLength(3);
  expect(items[0]).toMatchObject({ done: false, itemRevision: 2, completers: [{ email: anna }] });
  expect(team).toMatchObject([{ email: anna, itemIds: [tent._id] }]);
});

describe('in a project with approval', () => {
  test('the tick of somebody who is no reviewer waits for one', async () => {
    const [books] = (await read('Boxes')).items;
    expect((await tick(other, 'Boxes', books, true, 0)).body).toMatchObject({
      done: false,
      reviewState: 'pending',
    });
    const { notifications } = await unread(phone);
    expect(notifications).toMatchObject([{ type: 'task_review_submitted', resourceType: 'checklistItem' }]);
    const { members } = (await phone.get(`/api/projects/${server.ids.projects.Move}/review`)).body;
    expect(members).toMatchObject([{ pending: 0 }, { person: { email: ben }, pending: 1 }]);
    const review = `${pathOf('Boxes', books)}/review`;
    await phone.post(review, { action: 'request_changes', note: 'Too heavy' });
    // Made before the reviewer's page shows that.
    expect((await tick(phone, 'Boxes', books, true, 1)).status).toBe(409);
    const { body } = await phone.post(review, { action: 'approve' });
    expect(body.item).toMatchObject({ done: true, reviewState: 'approved', completedByEmail: ben });
    expect((await tick(other, 'Boxes', books, false, body.item.itemRevision)).body).toMatchObject({
      done: false,
      reviewState: null,
    });
  });

  test('"completed by" names who did the work, however it was approved', async () => {
    const [books] = (await read('Boxes')).items;
    await tick(other, 'Boxes', books, true, 0);
    expect((await tick(phone, 'Boxes', books, true, 1)).body).toMatchObject({
      done: true,
      reviewState: 'approved',
      completedByEmail: ben,
    });
  });

  test('the activity names who did the work, and who sent it back or approved it', async () => {
    const { Boxes: id } = server.ids.checklists;
    const [books] = (await read('Boxes')).items;
    const review = `${pathOf('Boxes', books)}/review`;
    await tick(other, 'Boxes', books, true, 0);
    await phone.post(review, { action: 'request_changes', note: 'Too heavy' });
    await tick(other, 'Boxes', books, true, 2);
    await phone.post(review, { action: 'approve' });
    const { items } = (await phone.get(`/api/activity?resourceType=checklist&resourceId=${id}`)).body;
    const entry = (email: string, done: boolean) => ({ actor: { email }, changes: [{ after: { done } }] });
    expect(items.slice(0, 4)).toMatchObject([
      entry(anna, true),
      entry(ben, true),
      entry(anna, false),
      entry(ben, true),
    ]);
  });

  test('work that was never submitted comes back to whoever did it', async () => {
    const cem = await joining('cem@example.com');
    const [books] = (await read('Boxes')).items;
    const review = `${pathOf('Boxes', books)}/review`;
    await cem.post(review, { action: 'submit', note: 'All in' });
    await phone.post(review, { action: 'approve' });
    await phone.patch(`/api/projects/${server.ids.projects.Move}/review`, { requireTaskApproval: false });
    await tick(phone, 'Boxes', books, false, 2);
    await tick(other, 'Boxes', books, true, 3);
    await phone.post(review, { action: 'request_changes', note: 'Too heavy' });
    expect((await unread(other)).notifications).toMatchObject([{ type: 'task_changes_requested' }]);
    expect((await unread(cem)).notifications[0].type).toBe('task_review_approved');
    const { body } = await phone.post(review, { action: 'approve' });
    expect(body.item).toMatchObject({ done: true, completedByEmail: ben });
  });

  test('what everyone ticks for themselves is in revision until all have done it again', async () => {
    const { Boxes: id } = server.ids.checklists;
    const cem = await joining('cem@example.com');
    const change = { completionMode: 'individual', completionRevision: 1, confirmCompletionModeChange: true };
    const [books] = (await phone.put('/api/checklists', { id, ...change })).body.items;
    const stateNow = async () => (await read('Boxes')).items[0].reviewState;
    for (const device of [phone, other, cem]) await tick(device, 'Boxes', books, true, 0, 2);
    const items = [{ checklistId: id, itemId: books._id }];
    const sent = { action: 'request_changes', note: 'Too heavy', items };
    await phone.post(`/api/tasks/${server.ids.tasks.Pack}/review`, sent);
    for (const device of [other, cem])
      expect((await unread(device)).notifications[0].type).toBe('task_changes_requested');

    await tick(other, 'Boxes', books, true, 2, 2);
    expect(await stateNow()).toBe('changes_requested');
    await tick(cem, 'Boxes', books, true, 2, 2);
    expect(await stateNow()).toBe(null);

    // Nobody waits for somebody who has left.
    await phone.post(`/api/tasks/${server.ids.tasks.Pack}/review`, sent);
    await phone.put('/api/projects', { id: server.ids.projects.Move, assignees: [server.ids.people[ben]] });
    await tick(other, 'Boxes', books, true, 4, 2);
    expect(await stateNow()).toBe(null);

    // Approved after all, it counts as done again by all three.
    await tick(phone, 'Boxes', books, true, 4, 2);
    const path = `${pathOf('Boxes', books)}/review`;
    await phone.post(path, { action: 'request_changes', note: 'Too heavy' });
    const { completers } = (await phone.post(path, { action: 'approve' })).body.item;
    expect(completers).toHaveLength(3);
  });

  test('a task sent back takes the chosen items along', async () => {
    const [books] = (await read('Boxes')).items;
    const taskId = server.ids.tasks.Pack;
    await tick(phone, 'Boxes', books, true, 0);
    expect((await other.put('/api/tasks', { id: taskId, status: 'done' })).body).toMatchObject({
      status: 'doing',
      reviewState: 'pending',
    });
    const answer = (device: Device, fields: object) => device.post(`/api/tasks/${taskId}/review`, fields);
    expect((await answer(other, { action: 'approve' })).status).toBe(403);
    expect((await answer(phone, { action: 'request_changes' })).status).toBe(422);
    const items = [{ checklistId: server.ids.checklists.Boxes, itemId: books._id }];
    const sentBack = await answer(phone, { action: 'request_changes', note: 'Too heavy', items });
    expect(sentBack.body).toMatchObject({
      status: 'doing',
      reviewState: 'changes_requested',
      revisionCount: 1,
      revisedItems: items,
    });
    expect((await read('Boxes')).items[0]).toMatchObject({ done: false, reviewState: 'changes_requested' });
    expect((await phone.put('/api/tasks', { id: taskId, status: 'done' })).body).toMatchObject({
      status: 'done',
      reviewState: 'approved',
    });
    const { reviewHistory } = (await phone.put('/api/tasks', { id: taskId, status: 'todo' })).body;
    expect(reviewHistory.map((row: { action: string }) => row.action)).toEqual([
      'submitted',
      'changes_requested',
      'approved',
      'reopened',
    ]);
  });

  test('a blocker asks for days, and a reviewer gives them', async () => {
    const taskId = server.ids.tasks.Pack;
    const blocker = (device: Device, fields: object) => device.post(`/api/tasks/${taskId}/blocker`, fields);
    await phone.put('/api/tasks', { id: taskId, dueDate: '2030-01-01T10:00:00.000Z' });
    expect((await blocker(other, { action: 'block' })).status).toBe(422);
    await blocker(other, { action: 'block', note: 'No boxes', extraDays: 3 });
    const review = (await phone.get(`/api/projects/${server.ids.projects.Move}/review`)).body;
    expect(review.blocked).toMatchObject([{ title: 'Pack', blockedExtraDays: 3, blockedBy: { email: ben } }]);
    expect((await blocker(other, { action: 'extend' })).status).toBe(403);
    expect((await blocker(phone, { action: 'extend' })).body).toMatchObject({
      dueDate: '2030-01-04T10:00:00.000Z',
      blockedExtraDays: null,
      blockedNote: 'No boxes',
    });
    // Whoever finishes the task has got past what was in the way.
    await phone.put('/api/tasks', { id: taskId, status: 'done' });
    const { blocked } = (await phone.get(`/api/projects/${server.ids.projects.Move}/review`)).body;
    expect(blocked).toEqual([]);
  });

  test('more time means whole days, also when the clocks change', async () => {
    vi.stubEnv('TZ', 'Europe/Warsaw');
    const id = server.ids.tasks.Pack;
    const blocker = (fields: object) => phone.post(`/api/tasks/${id}/blocker`, fields);
    await phone.put('/api/tasks', { id, dueDate: new Date(2027, 9, 31).toISOString() });
    await blocker({ action: 'block', note: 'No boxes', extraDays: 1 });
    const { dueDate } = (await blocker({ action: 'extend' })).body;
    expect(dueDate).toBe(new Date(2027, 10, 1).toISOString());
    vi.unstubAllEnvs();
  });
});

test('an item can be given to somebody who sees nothing else', async () => {
  const cem = await server.signIn('cem@example.com');
  const userId = cem.session.user._id;
  const [tent, map] = (await read('Trip')).items;
  await phone.patch(pathOf('Trip', tent), { assignees: [{ userId, actions: ['complete'] }] });
  expect((await cem.get(pathOf('Trip', tent))).body).toMatchObject({
    viaChecklist: false,
    myActions: ['complete'],
  });
  expect((await tick(cem, 'Trip', tent, true, 0)).body.done).toBe(true);
  expect((await cem.patch(pathOf('Trip', tent), { text: 'x' })).status).toBe(403);
  expect((await cem.get(pathOf('Trip', map))).status).toBe(403);
  expect((await cem.get('/api/me/checklist-items')).body.items).toMatchObject([{ item: { text: 'Tent' } }]);
});

/** Somebody else who works in the project. */
async function joining(email: string): Promise<Device> {
  const device = await server.signIn(email);
  const assignees = [server.ids.people[ben], device.session.user._id];
  await phone.put('/api/projects', { id: server.ids.projects.Move, assignees });
  return device;
}

async function unread(device: Device) {
  const { items, unreadCount } = (await device.get('/api/notifications')).body;
  return { notifications: items, unreadCount };
}
