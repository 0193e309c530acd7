import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';
import type { TaskStore } from './task-store';

const OWNER = 'olivia@example.org';
const MEMBER = 'marek@example.org';
let phone: Phone;
let projectId: string;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: OWNER }, { email: MEMBER }],
    workspaces: [{ name: 'Bakery', members: { [OWNER]: 'owner', [MEMBER]: 'member' } }],
    projects: [
      {
        name: 'Menu',
        owner: OWNER,
        workspace: 'Bakery',
        assignees: [MEMBER],
        requireTaskApproval: true,
        tasks: [{ title: 'Soup', assignees: [MEMBER] }, { title: 'Tart' }],
      },
    ],
  });
  projectId = phone.server.ids.projects.Menu!;
});

async function openStore(email: string): Promise<TaskStore> {
  if (email) await phone.signIn(email);
  await phone.app.refreshAppData({ filter: {}, force: true });
  return reopen();
}

async function reopen(): Promise<TaskStore> {
  const { createTaskStore } = await import('./task-store');
  const store = createTaskStore(projectId);
  await store.open();
  return store;
}

const titles = (store: TaskStore) => store.getView().rootTasks.map(({ title }) => title);
const find = (store: TaskStore, title: string) =>
  store.getView().index.tasks.find((task) => task.title === title)!;
const settled = (done: () => boolean) => expect.poll(done).toBe(true);

const newTask = (title: string) => ({ projectId, parentId: null, title, status: 'todo', priority: 'medium' });

test('tasks made and renamed offline show at once, after a restart and when the connection is back', async () => {
  let store = await openStore(OWNER);
  phone.goOffline();
  await phone.restart();
  store = await reopen();
  const { patchTask, putTask } = await import('./changes');
  expect(store.getView().project?.effectivePermissions).toContain('task.create');

  for (const title of ['Bread', 'Apples', 'Jam']) {
    store.accept(putTask(await phone.app.api.createTask(newTask(title))));
  }
  const soup = find(store, 'Soup')._id;
  await store.change(patchTask(soup, { title: 'Stew' }), () =>
    phone.app.api.updateTask({ id: soup, title: 'Stew' }),
  );
  const inOrder = ['Stew', 'Tart', 'Bread', 'Apples', 'Jam'];
  expect(titles(store)).toEqual(inOrder);
  store.close();
  await phone.restart();
  store = await reopen();
  expect(titles(store)).toEqual(inOrder);

  const { taskRowKey } = await import('../rules/tree-rows');
  const key = taskRowKey(find(store, 'Bread')._id);
  const seen: string[][] = [];
  store.subscribe(() => seen.push(titles(store)));
  await phone.goOnline();
  await settled(() => !find(store, 'Bread')._id.startsWith('local:'));
  expect(taskRowKey(find(store, 'Bread')._id)).toBe(key);
  await store.load();
  expect(new Set(seen.map(String))).toEqual(new Set([String(inOrder)]));
});

test.each(['with', 'without'])(
  'a subtask whose parent is gone shows once the user keeps it, %s a connection',
  async (connection) => {
    const store = await openStore(OWNER);
    const parentId = find(store, 'Soup')._id;
    phone.goOffline();
    await phone.app.api.createTask({ ...newTask('Stock'), parentId });
    await (await phone.server.signIn(OWNER)).delete('/api/tasks', { id: parentId });
    await phone.goOnline();
    await store.load();
    expect(titles(store)).toEqual(['Tart']);
    if (connection === 'without') phone.goOffline();
    await phone.settle('local');
    await expect.poll(() => titles(store).sort()).toEqual(['Stock', 'Tart']);
  },
);

test('a change that fails goes without a trace, and leaves the others', async () => {
  const store = await openStore(OWNER);
  const { patchTask } = await import('./changes');
  const soup = find(store, 'Soup')._id;
  let refuse = () => {};
  const refusal = new Promise((_, reject) => (refuse = () => reject(new Error('no'))));
  const failing = store.change(patchTask(soup, { title: 'Wrong', priority: 'low' }), () => refusal);
  const passing = store.change(patchTask(soup, { priority: 'high' }), async () => null);
  expect(find(store, 'Wrong').priority).toBe('high');
  await passing;
  refuse();
  await expect(failing).rejects.toThrow('no');
  expect(find(store, 'Soup').priority).toBe('high');
});

test('a failed first load is no empty project', async () => {
  await phone.signIn(OWNER);
  await phone.server.control.trouble({ path: '/api/tasks', status: 500 });
  const store = await reopen();
  expect(store.getView().state).toBe('failed');
});

test('while the server is in trouble, a project opens with what the phone has', async () => {
  await openStore(OWNER);
  await phone.app.api.updateProject(projectId, 'New menu');
  await phone.server.control.trouble({ path: '/api/tasks', status: 500 });
  const store = await reopen();
  expect([store.getView().state, titles(store)]).toEqual(['ready', ['Soup', 'Tart']]);
  expect(store.getView().project?.effectivePermissions).toContain('task.create');
});

test('a project opens with what the phone has, however long the server takes after a change', async () => {
  await openStore(OWNER);
  await phone.app.api.updateProject(projectId, 'New menu');
  await phone.server.control.trouble({ path: '/api/tasks', method: 'GET', delay: 60_000 });
  const { createTaskStore } = await import('./task-store');
  const store = createTaskStore(projectId);
  void store.open();
  await settled(() => store.getView().state === 'ready');
  expect([titles(store), store.getView().project?.name]).toEqual([['Soup', 'Tart'], 'New menu']);
});

test('a project whose own read hangs can be worked on after some seconds', async () => {
  await openStore(OWNER);
  const fetch = device.fetch;
  device.fetch = (url, init) => (url.includes('/api/tasks') ? new Promise(() => {}) : fetch(url, init));
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { createTaskStore } = await import('./task-store');
  const store = createTaskStore(projectId);
  void store.open();
  const mayAdd = () => store.getView().project?.effectivePermissions?.includes('task.create') ?? false;
  await vi.advanceTimersByTimeAsync(4000);
  expect(mayAdd()).toBe(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect([mayAdd(), titles(store)]).toEqual([true, ['Soup', 'Tart']]);
});

test('a project that the user may no longer see is not shown any more', async () => {
  const store = await openStore(MEMBER);
  expect(titles(store)).toContain('Soup');
  const elsewhere = await phone.server.signIn(OWNER);
  await elsewhere.put('/api/projects', { id: projectId, assignees: [] });
  await elsewhere.put('/api/tasks', { id: find(store, 'Soup')._id, assignees: [] });
  await store.load();
  expect([store.getView().state, titles(store)]).toEqual(['failed', []]);
});

test('offline, "completed" from somebody who may not review awaits approval like online', async () => {
  await openStore(MEMBER);
  phone.goOffline();
  await phone.restart();
  let store = await reopen();
  const id = find(store, 'Soup')._id;
  const answer = await phone.app.api.updateTask({ id, status: 'done' });
  const shown = { status: 'doing', reviewState: 'pending' };
  expect(answer).toMatchObject(shown);
  await phone.restart();
  store = await reopen();
  expect(find(store, 'Soup')).toMatchObject(shown);

  await phone.changes();
  await phone.goOnline();
  const [change] = await phone.changes();
  expect(change?.body).toMatchObject({ id, status: 'done' });
  expect(Object.keys(change?.body)).not.toContain('needsApproval');
  await store.load();
  expect(find(store, 'Soup')).toMatchObject(shown);
});

test('nothing in a trashed project can be changed, however it was read', async () => {
  await (await phone.server.signIn(OWNER)).delete('/api/projects', { id: projectId });
  await openStore(OWNER);
  const { createTaskStore } = await import('./task-store');
  const trash = createTaskStore(projectId, { isTrash: true });
  await trash.load();
  phone.goOffline();
  await phone.restart();
  for (const store of [trash, await reopen()]) {
    expect(store.getView().project).toMatchObject({ name: 'Menu', effectivePermissions: undefined });
    expect(find(store, 'Soup').effectivePermissions).toEqual([]);
  }
});
